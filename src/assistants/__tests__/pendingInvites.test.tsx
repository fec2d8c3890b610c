/*
 * Checks that the pending count on the assistants screen follows the service rather than an
 * earlier load. One invitation is loaded before the screen exists; by the time it opens, the
 * service lists none.
 */
import { screen } from '@testing-library/react-native';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Store, StoreNavigation } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { StoreAssistantsScreen } from '../screens/StoreAssistantsScreen';

jest.mock('../../offline/offlineStore');

it('no longer counts an invitation that was accepted since', async () => {
  const invited = jest.spyOn(StoreService, 'GetAllStoreAssistantsInvitations');
  // The first call gets one invitation and every later call gets an empty list, so the order of
  // loads matters.
  invited.mockResolvedValueOnce({ success: true, data: [{ storePersonnelRequestId: 1 }] } as never);
  invited.mockResolvedValue({ success: true, data: [] });
  jest.spyOn(StoreService, 'getStoreAssistants').mockResolvedValue({ success: true, data: [] });
  store.dispatch(setActiveStore({ storeId: 3, role: 'Store Owner' } as Store));
  store.dispatch(setStoreNavigation({ features: ['storeAssistant.list'] } as StoreNavigation));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  await appDataLoader.loadPendingStoreAssistants(3);
  // The real function is taken before the spy replaces it; calling Date.now inside the mock would
  // call the mock itself without end.
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 61_000);

  renderScreen('StoreDashboard', StoreAssistantsScreen);
  // Read without waiting: the stored count shows first, and the new one replaces it when the
  // answer arrives.
  expect(screen.getByText('Pending Invites (1)')).toBeTruthy();
  expect(await screen.findByText('Pending Invites (0)')).toBeTruthy();
});
