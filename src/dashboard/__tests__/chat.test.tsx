/*
 * Runs the two chat screens against the app's real store with a mocked chat service, and tests the
 * slice and the message helpers directly. The cases turn on timing and odd data: answers that come
 * after another chat was opened, deleted chats that a fresh list still holds, messages without
 * text, and refusals. The store outlives each test, so the setup puts its chats back to a known
 * state.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AiChatService } from '../../server/services/AiChatService';
import type { AiChat, StoreNavigation } from '../../state/records';
import {
  addChat,
  bringBackDeletedChats,
  deleteChat,
  setActiveChat,
  setChats,
} from '../../state/slices/aiChatSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { ageText, isSafeLink } from '../chat/messages';
import { ConversationScreen } from '../screens/chat/ConversationScreen';
import { NewChatScreen } from '../screens/chat/NewChatScreen';

/**
 * The same id and content give an equal object each time, as the dates are fixed. That lets the
 * tests build the expected chat anew and compare it with toEqual.
 */
const chat = (aiChatId: number, content: string): AiChat => ({
  aiChatId,
  chatTitle: `Chat ${aiChatId}`,
  createdAt: '2026-03-05T10:00:00Z',
  updatedAt: '2026-03-05T10:00:00Z',
  messages: [{ role: 'assistant', content }],
});

// Each test starts with chat 1 open but an empty list, so a test that needs listed chats must set
// them itself.
beforeEach(() => {
  store.dispatch(setActiveStore({ storeId: 1, storeName: 'Shop' }));
  store.dispatch(setStoreNavigation({ features: ['aiAssistant.chat'] } as StoreNavigation));
  store.dispatch(setChats([]));
  store.dispatch(setActiveChat(chat(1, 'First')));
  jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

/**
 * The placeholder tells the two screens' inputs apart, while both name their button 'Send'.
 */
const say = (placeholder: string, text: string) => {
  fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);
  fireEvent.press(screen.getByLabelText('Send'));
};

test('an answer is found again in its own chat, and in no other that is open by then', async () => {
  store.dispatch(setChats([chat(1, 'First'), chat(2, 'Second')]));
  // The executor of a promise runs at once, so answer is the real resolver as soon as the mock is
  // set up. Holding it back lets the test open another chat before the service replies.
  let answer: (answered: AiChat) => void = () => {};
  const send = jest.spyOn(AiChatService, 'sendMessage').mockReturnValue(
    new Promise((resolve) => {
      answer = (answered) => resolve({ success: true, data: { chat: answered } });
    }),
  );
  renderScreen('ConversationScreen', ConversationScreen);
  say('Type your message...', ' And then? ');
  // The spaces typed round the question are gone by the time it is sent, and the question shows
  // before any answer has come.
  expect(send).toHaveBeenCalledWith(1, 1, 'And then?');
  expect(screen.getByText('And then?')).toBeTruthy();
  act(() => void store.dispatch(setActiveChat(chat(2, 'Second'))));
  await act(async () => answer(chat(1, 'Answered')));
  // The late answer must not take over the screen, which shows chat 2 by now. It replaces chat 1
  // in the list, in its old place.
  expect(screen.getByText('Second')).toBeTruthy();
  expect(store.getState().aiChats.chats).toEqual([chat(1, 'Answered'), chat(2, 'Second')]);
});

test('a deleted chat stays away until all are asked for, though the list is read and its answer comes', () => {
  const both = [chat(1, 'First'), chat(2, 'Second')];
  const shown = () => store.getState().aiChats.chats.map(({ aiChatId }) => aiChatId);
  store.dispatch(setChats(both));
  store.dispatch(deleteChat(2));
  // Both ways back in are tried after the deletion: a list that still holds chat 2, and an answer
  // that arrives for it. Neither may return it.
  store.dispatch(setChats(both));
  store.dispatch(addChat(chat(2, 'Answered')));
  expect(shown()).toEqual([1]);
  // The deletions are lifted first and the list set afterwards; only then is chat 2 expected
  // again. This also keeps the deletion from reaching later tests, which share the store.
  store.dispatch(bringBackDeletedChats());
  store.dispatch(setChats(both));
  expect(shown()).toEqual([1, 2]);
});

test('what is no text is left out, and Markdown too deep to read shows as it is written', () => {
  // Three thousand quote marks are as many nested quotes in Markdown. Such a text must appear raw
  // instead of breaking the screen.
  const deep = `${'>'.repeat(3000)} Hello`;
  // Neither a null message nor a message with null content counts, so this chat is treated as
  // empty and the opening hint shows. The cast gets the odd shape past the types.
  const odd = { ...chat(1, deep), messages: [null, { role: 'user', content: null }] } as never;
  store.dispatch(setActiveChat(odd));
  const drawn = renderScreen('ConversationScreen', ConversationScreen);
  expect(screen.getByText(/^Start a conversation/)).toBeTruthy();
  act(() => void store.dispatch(setActiveChat(chat(1, deep))));
  expect(screen.getByText(deep)).toBeTruthy();
  drawn.unmount();
});

test('a refused message stays in sight', async () => {
  jest.spyOn(AiChatService, 'sendMessage').mockResolvedValue({ success: false, message: 'Busy' });
  renderScreen('ConversationScreen', ConversationScreen);
  say('Type your message...', 'Hello');
  expect(await screen.findByText('Failed to process message: Busy')).toBeTruthy();
  expect(screen.getByText('Hello')).toBeTruthy();
});

test('a new chat that the answer lacks is a failure, and the question can be sent again', async () => {
  // The call reports success but carries no chat. There is nothing to open then, so it must end as
  // a failure with the typed question still in the field.
  jest.spyOn(AiChatService, 'createNewChat').mockResolvedValue({ success: true, data: null });
  renderScreen('NewChatScreen', NewChatScreen);
  say('Ask me anything about business...', 'Hello');
  expect(await screen.findByText('Failed to create chat')).toBeTruthy();
  expect(screen.getByDisplayValue('Hello')).toBeTruthy();
  expect(store.getState().aiChats.chats).toEqual([]);
});

// The rows sit on the edges. A time 600 seconds ahead, as a slow clock would give, still reads
// 'just now'; 59 seconds stays below a minute and 60 reaches it; one second short of seven days
// rounds down to six.
test.each([
  [-600, 'just now'],
  [59, 'just now'],
  [60, '1m ago'],
  [3600, '1h ago'],
  [7 * 86_400 - 1, '6d ago'],
])('%d seconds ago reads %s', (seconds, text) => {
  const now = Date.parse('2026-03-05T10:00:00Z');
  expect(ageText(new Date(now - seconds * 1000).toISOString(), now)).toBe(text);
});

test('links lead to pages, mails and calls only', () => {
  // A leading space and capitals don't spoil the match, but a path without a scheme is refused.
  const addresses = [' HTTPS://a.zm', 'tel:0966', 'javascript:alert(1)', 'file:///etc', '/home'];
  expect(addresses.map(isSafeLink)).toEqual([true, true, false, false, false]);
});
