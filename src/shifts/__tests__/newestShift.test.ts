/*
 * Checks that an answer asked for earlier cannot overwrite newer knowledge of the current shift,
 * neither in the app's store nor in the copy kept on the device. The service calls are replaced by
 * promises that the tests release by hand, so the order of events is fixed: ask, let something
 * newer happen, then let the old answer arrive. The device storage is a plain map, shared by the
 * tests in this file.
 */
import { savedCopies } from '../../offline/savedCopies';
import { currentShiftCopies } from '../../server/loader/currentShift';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { ShiftService } from '../../server/services/ShiftService';
import type { Shift, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { currentShiftAnswered } from '../../state/slices/shiftsSlice';
import { store } from '../../state/store';
import { readShift, shiftChanged } from '../shiftWrites';

/**
 * Jest lifts the mock below above the imports and lets its factory use outer variables whose names
 * begin with "mock", so the prefix has to stay. The map is touched only inside the async
 * functions, which run after it exists.
 */
const mockCopies = new Map<string, unknown>();
jest.mock('../../offline/offlineStore', () => ({
  offlineStore: async () => ({
    cacheGet: async (key: string) => ({ value: mockCopies.get(key) }),
    cachePut: async (key: string, value: unknown) => mockCopies.set(key, value),
  }),
}));

const open = { shiftId: 1, shiftStatus: 'open', userId: 5, storeId: 12 } as Shift;
const closed = { ...open, shiftStatus: 'closed' } as Shift;

// Both cases begin with the open shift in the store. The saved copy and the late answers hold what
// was true before the change: no shift for 'opened', the open one for 'closed'.
test.each([
  ['opened', null, open],
  ['closed', open, closed],
])('a shift just %s stays so when an older answer comes late', async (_, before, after) => {
  savedCopies.setUser(5);
  store.dispatch(setActiveStore({ storeId: 12 } as Store));
  store.dispatch(currentShiftAnswered({ shift: open, mustOpenShift: true }));
  await currentShiftCopies.save(12, { shift: before, mustOpenShift: true });
  let answer = () => {};
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const answered = <T>(data: T) => late.then(() => ({ success: true, data }));
  jest
    .spyOn(ShiftService, 'getCurrent')
    .mockReturnValue(answered({ shift: before, mustOpenShift: true }));
  // A single shift cannot be answered with null, so the 'opened' case uses the closed shift as its
  // outdated answer.
  jest.spyOn(ShiftService, 'getShift').mockReturnValue(answered({ shift: before ?? closed }));
  // A rejected read is turned into null, so the check below accepts readShift either rejecting or
  // giving null for an outdated answer.
  const asked = [appDataLoader.loadCurrentShift(12), readShift(12, 1).catch(() => null)];

  // This has to stand between asking and answering. Moved before the questions, it would make the
  // answers newer than the change, and the test would prove nothing.
  shiftChanged(12, after);
  answer();
  expect(await Promise.all(asked)).toEqual([null, null]);
  // After a close the current shift is null, not the closed record, while mustOpenShift stays true
  // in the copy.
  const current = after === open ? open : null;
  expect(store.getState().shifts.currentShift).toEqual(current);
  expect(await currentShiftCopies.read(12)).toMatchObject({ shift: current, mustOpenShift: true });
});

test('a slow answer does not undo the answer to a later question', async () => {
  savedCopies.setUser(5);
  store.dispatch(setActiveStore({ storeId: 12 } as Store));
  const answerWith = (shiftSalesCount: number) => ({
    success: true,
    data: { shift: { ...open, shiftSalesCount }, mustOpenShift: true },
  });
  let answerLate = () => {};
  const late = new Promise<ReturnType<typeof answerWith>>((resolve) => {
    answerLate = () => resolve(answerWith(1));
  });
  // The order of these two matters: the first question gets the held promise with a count of 1,
  // the second gets 2 at once.
  jest
    .spyOn(ShiftService, 'getCurrent')
    .mockReturnValueOnce(late)
    .mockResolvedValueOnce(answerWith(2));
  const first = appDataLoader.loadCurrentShift(12);
  // Awaited in full so that the count of 2 is stored before the older answer with 1 is let go.
  await appDataLoader.loadCurrentShift(12);
  answerLate();
  await first;
  const newest = { shiftSalesCount: 2 };
  expect(store.getState().shifts.currentShift).toMatchObject(newest);
  expect(await currentShiftCopies.read(12)).toMatchObject({ shift: newest });
});
