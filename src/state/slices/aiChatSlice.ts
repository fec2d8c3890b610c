import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type RecordId, sameExactly } from '../ids';
import { without } from '../recordList';
import type { AiChat, AiChatMessage } from '../records/aiChat';
import { fieldSetter } from '../reducers';

interface AiChatState {
  chats: AiChat[];
  /** A copy of its own: what is said in it doesn't reach `chats`. */
  activeChat: AiChat | null;
}

const initialState: AiChatState = { chats: [], activeChat: null };
const set = fieldSetter<AiChatState>();

export const aiChatSlice = createSlice({
  name: 'aiChats',
  initialState,
  reducers: {
    setChats: set('chats'),
    addChat(state, { payload }: PayloadAction<AiChat>) {
      // The list may have been read anew before a late answer comes.
      state.chats = [...withoutChat(state.chats, payload.aiChatId), payload];
    },
    deleteChat(state, { payload }: PayloadAction<RecordId>) {
      state.chats = withoutChat(state.chats, payload);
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

const withoutChat = (chats: AiChat[], id: RecordId) =>
  without(chats, ({ aiChatId }) => sameExactly(aiChatId, id));

export const {
  setChats,
  addChat,
  deleteChat,
  setActiveChat,
  addMessageToActiveChat,
  setMessagesToActiveChat,
  resetAiChatSlice,
} = aiChatSlice.actions;
