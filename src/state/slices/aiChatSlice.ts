import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type RecordId, sameExactly } from '../ids';
import { replaceFirst, without } from '../recordList';
import type { AiChat, AiChatMessage } from '../records/aiChat';
import { fieldSetter } from '../reducers';

interface AiChatState {
  chats: AiChat[];
  /** A copy of its own: what is said in it reaches `chats` with the assistant's answer. */
  activeChat: AiChat | null;
  /** The service keeps what is deleted here. It stays out of the list until the user asks for all of them again. */
  deletedIds: RecordId[];
}

const initialState: AiChatState = { chats: [], activeChat: null, deletedIds: [] };
const set = fieldSetter<AiChatState>();

export const aiChatSlice = createSlice({
  name: 'aiChats',
  initialState,
  reducers: {
    setChats(state, { payload }: PayloadAction<AiChat[]>) {
      state.chats = payload.filter(({ aiChatId }) => !isDeleted(state, aiChatId));
    },
    /** One that the list has already keeps its place there. */
    addChat(state, { payload }: PayloadAction<AiChat>) {
      if (isDeleted(state, payload.aiChatId)) return;
      const replaced = replaceFirst(state.chats, payload, isChat(payload.aiChatId));
      state.chats = replaced === state.chats ? [...state.chats, payload] : replaced;
    },
    deleteChat(state, { payload }: PayloadAction<RecordId>) {
      state.chats = without(state.chats, isChat(payload));
      state.deletedIds.push(payload);
    },
    bringBackDeletedChats(state) {
      state.deletedIds = [];
    },
    setActiveChat: set('activeChat'),
    addMessageToActiveChat({ activeChat }, { payload }: PayloadAction<AiChatMessage>) {
      if (activeChat) activeChat.messages = [...(activeChat.messages ?? []), payload];
    },
    setMessagesToActiveChat({ activeChat }, { payload }: PayloadAction<AiChatMessage[]>) {
      if (activeChat) activeChat.messages = payload;
    },
    resetAiChatSlice: () => initialState,
  },
});

const isChat =
  (id: RecordId) =>
  ({ aiChatId }: AiChat) =>
    sameExactly(aiChatId, id);

const isDeleted = ({ deletedIds }: AiChatState, id: RecordId): boolean =>
  deletedIds.some((deleted) => sameExactly(deleted, id));

export const {
  bringBackDeletedChats,
  setChats,
  addChat,
  deleteChat,
  setActiveChat,
  addMessageToActiveChat,
  setMessagesToActiveChat,
  resetAiChatSlice,
} = aiChatSlice.actions;
