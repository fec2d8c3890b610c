/*
 * Drives the invite screen with a mocked StoreService to check what a search may claim about
 * people. The first test sends four answers through one screen in turn: a failure, an empty list,
 * a match and a refusal. The second starts from an invitation that is still in the redux store.
 * Both use the app's shared store, so each sets the active store itself before rendering.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { StoreService } from '../../server/services/StoreService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { AssistantInvitation, Store } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setAssistantInvitations } from '../../state/slices/storeAssistantsSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { InviteStoreAssistantScreen } from '../screens/InviteStoreAssistantScreen';

jest.mock('../../offline/offlineStore');

it('says that nobody was found only after the service said so', async () => {
  // The failed search below is expected, so console errors are kept out of the test output.
  jest.spyOn(console, 'error').mockImplementation();
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  const search = jest.spyOn(StoreService, 'searchForStoreAssistant');
  const ann = { id: 1, firstName: 'Ann', lastName: 'Daka', email: 'ann@pembra.test' };
  renderScreen('InviteStoreAssistantScreen', InviteStoreAssistantScreen);
  fireEvent.changeText(screen.getByLabelText('Email address'), 'ann');
  const searchAgain = async () => {
    await waitFor(() => expect(screen.getByRole('button', { name: 'Search' })).toBeEnabled());
    fireEvent.press(screen.getByRole('button', { name: 'Search' }));
  };

  // Each "Once" answer serves one search, so it has to be queued before the press that uses it.
  search.mockRejectedValueOnce(new Error('network down'));
  await searchAgain();
  await screen.findByText(/^Could not search for assistants/);
  // queryByText gives null where getByText would throw, which lets the test assert that a text is
  // absent.
  expect(screen.queryByText(/^No store assistants found/)).toBeNull();

  search.mockResolvedValueOnce({ success: true, data: [] });
  await searchAgain();
  await screen.findByText('No store assistants found for "ann"');
  // The empty result belongs to "ann". Once the field reads "ann@pembra", nothing is known about
  // the new text and the message has to go.
  fireEvent.changeText(screen.getByLabelText('Email address'), 'ann@pembra');
  expect(screen.queryByText(/^No store assistants found for "/)).toBeNull();

  search.mockResolvedValueOnce({ success: true, data: [ann] });
  await searchAgain();
  await screen.findByText('Ann Daka');

  search.mockResolvedValueOnce({ success: false, message: 'Only the owner.', data: null });
  await searchAgain();
  await screen.findByText('Only the owner.');
  // A refusal says nothing about who exists, so the people found before stay on the screen.
  expect(screen.getByText('Ann Daka')).toBeVisible();
});

it('offers to invite somebody anew who has declined', async () => {
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  // Personnel id 1 is also the id of Ann in the search answer, which ties this stored invitation
  // to her.
  store.dispatch(
    setAssistantInvitations([
      { storePersonnelRequestId: 8, personnelId: 1 } as AssistantInvitation,
    ]),
  );
  // The service no longer lists any invitation, while the redux store still holds request 8.
  jest
    .spyOn(StoreService, 'GetAllStoreAssistantsInvitations')
    .mockResolvedValue({ success: true, data: [] });
  const ann = { id: 1, firstName: 'Ann', lastName: 'Daka', email: 'ann@pembra.test' };
  jest
    .spyOn(StoreService, 'searchForStoreAssistant')
    .mockResolvedValue({ success: true, data: [ann] });
  renderScreen('InviteStoreAssistantScreen', InviteStoreAssistantScreen);
  fireEvent.changeText(screen.getByLabelText('Email address'), 'ann@pembra.test');
  fireEvent.press(screen.getByRole('button', { name: 'Search' }));
  // No further expectation is needed: findByRole waits for the button and rejects if it doesn't
  // appear.
  await screen.findByRole('button', { name: 'Send Invite' });
});
