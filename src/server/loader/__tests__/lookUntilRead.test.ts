/*
 * Checks that the mark left by a failed reading belongs to one user and one store: it is set for
 * user 5 in store 12, then asked for from elsewhere.
 */
import { savedCopies } from '../../../offline/savedCopies';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { Store } from '../../../state/records';
import { setAppState } from '../../../state/slices/appSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { store } from '../../../state/store';
import { isUnread, lookUntilRead, tellOfReading } from '../lookUntilRead';

const open = (storeId: number) => store.dispatch(setActiveStore({ storeId } as Store));

test('a list that could not be read says so to its own user, in its own store', async () => {
  jest.useFakeTimers();
  savedCopies.setUser(5);
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  open(12);
  // The loader hands over itself, so the report and the later isUnread questions are about the
  // same function.
  const load = async () => tellOfReading(load);
  await lookUntilRead(load);
  expect(isUnread(load)).toBe(true);

  open(40);
  expect(isUnread(load)).toBe(false);
  open(12);
  expect(isUnread(load)).toBe(true);
  savedCopies.setUser(9);
  expect(isUnread(load)).toBe(false);
  jest.useRealTimers();
});
