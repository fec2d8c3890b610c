/*
 * Checks that two changes to one assistant, answered in the opposite order, both survive. The
 * exclusive switch is pressed first but its answer is held back until the new name has been saved.
 * The final state must contain both changes.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StoreService } from '../../server/services/StoreService';
import type { Store, StoreAssistant } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setAssistants } from '../../state/slices/storeAssistantsSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { StoreAssistantDetailsScreen } from '../screens/StoreAssistantDetailsScreen';

jest.mock('../../offline/offlineStore');

it('keeps a new name although an answer from before it comes later', async () => {
  const grace: StoreAssistant = {
    storePersonnelId: 4,
    personnelId: 9,
    firstName: 'Grace',
    personnelName: null,
    displayName: 'Grace',
    role: 'Cashier',
    personnelExclusive: false,
  };
  // Every answer carries the whole record with just its own change, so the one about the switch
  // still has the old name "Grace" in it.
  const answer = (changes: Partial<StoreAssistant>) => ({
    success: true,
    data: { assistant: { ...grace, ...changes } },
  });
  // Filled in by the promise below, so the test decides when the first request is answered.
  let answerExclusive = () => {};
  jest.spyOn(StoreService, 'updateStoreAssistantExclusive').mockReturnValue(
    new Promise((resolve) => {
      answerExclusive = () => resolve(answer({ personnelExclusive: true }));
    }),
  );
  jest
    .spyOn(StoreService, 'updateStoreAssistantName')
    .mockResolvedValue(answer({ personnelName: 'Till 2', displayName: 'Till 2' }));
  store.dispatch(setActiveStore({ storeId: 3, role: 'Store Owner' } as Store));
  store.dispatch(setAssistants([grace]));

  renderScreen('StoreAssistantDetailsScreen', StoreAssistantDetailsScreen, { item: grace });
  fireEvent.press(screen.getByRole('switch'));
  fireEvent.press(screen.getByRole('button', { name: 'Edit name' }));
  fireEvent.changeText(screen.getByLabelText('Name for this assistant'), 'Till 2');
  fireEvent.press(screen.getByRole('button', { name: 'Save name' }));
  await screen.findByText('Name saved');
  // Wrapped in act so that the updates caused by the late answer are done before the store is
  // read.
  await act(async () => answerExclusive());
  expect(store.getState().storeAssistants.assistants).toEqual([
    { ...grace, personnelName: 'Till 2', displayName: 'Till 2', personnelExclusive: true },
  ]);
});
