/*
 * Reads, starts and continues the assistant chats of a store. One contract serves the reads as
 * well as the messages, so its 90 000 ms holds for the plain list too.
 */
import type { RecordId } from '../../state/ids';
import type { AiChat } from '../../state/records';
import { type Contract, call, plain } from './call';

/** The assistant may think for long, but not for as long as somebody waits at a counter. */
const contract: Contract = { ...plain, accept: false, endsAfterMs: 90_000 };

const chats = (storeId: RecordId) => `/store/${storeId}/chats`;

export const AiChatService = {
  getStoreChats: (storeId: RecordId) =>
    call<{ chats: AiChat[] }>(contract, 'GET', `${chats(storeId)}/all`),
  getChat: (storeId: RecordId, aiChatId: RecordId) =>
    call<{ chat?: AiChat }>(contract, 'GET', `${chats(storeId)}/${aiChatId}`),
  createNewChat: (storeId: RecordId, message: string) =>
    call<{ chat: AiChat }>(contract, 'POST', `${chats(storeId)}/new`, { message }),
  // The chat id goes out twice, in the path and in the body. The path has an extra `chat` segment
  // that `getChat` lacks: chat 7 of store 3 is read at `/store/3/chats/7` but written to at
  // `/store/3/chats/chat/7/message`.
  sendMessage: (storeId: RecordId, aiChatId: RecordId, message: string) =>
    call<{ chat: AiChat }>(contract, 'POST', `${chats(storeId)}/chat/${aiChatId}/message`, {
      aiChatId,
      message,
    }),
};
