import type { RecordId } from '../../state/ids';
import type { AiChat } from '../../state/records';
import { type Contract, call, plain } from './call';

const contract: Contract = { ...plain, accept: false };

const chats = (storeId: RecordId) => `/store/${storeId}/chats`;

export const AiChatService = {
  getStoreChats: (storeId: RecordId) =>
    call<{ chats: AiChat[] }>(contract, 'GET', `${chats(storeId)}/all`),
  getChat: (storeId: RecordId, aiChatId: RecordId) =>
    call<{ chat?: AiChat }>(contract, 'GET', `${chats(storeId)}/${aiChatId}`),
  createNewChat: (storeId: RecordId, message: string) =>
    call<{ chat: AiChat }>(contract, 'POST', `${chats(storeId)}/new`, { message }),
  sendMessage: (storeId: RecordId, aiChatId: RecordId, message: string) =>
    call<{ chat: AiChat }>(contract, 'POST', `${chats(storeId)}/chat/${aiChatId}/message`, {
      aiChatId,
      message,
    }),
};
