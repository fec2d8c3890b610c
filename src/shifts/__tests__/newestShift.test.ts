import { savedCopies } from '../../offline/savedCopies';
import { currentShiftCopies } from '../../server/loader/currentShift';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { ShiftService } from '../../server/services/ShiftService';
import type { Shift, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { currentShiftAnswered } from '../../state/slices/shiftsSlice';
import { store } from '../../state/store';
import { fetchShift, shiftChanged } from '../shiftWrites';

const mockCopies = new Map<string, unknown>();
jest.mock('../../offline/offlineStore', () => ({
  offlineStore: async () => ({
    cacheGet: async (key: string) => ({ value: mockCopies.get(key) }),
    cachePut: async (key: string, value: unknown) => mockCopies.set(key, value),
  }),
}));

const open = { shiftId: 1, shiftStatus: 'open', userId: 5, storeId: 12 } as Shift;
const closed = { ...open, shiftStatus: 'closed' } as Shift;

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
  jest.spyOn(ShiftService, 'getShift').mockReturnValue(answered({ shift: before ?? closed }));
  const asked = [appDataLoader.loadCurrentShift(12), fetchShift(12, 1)];

  shiftChanged(12, after);
  answer();
  expect(await Promise.all(asked)).toEqual([null, null]);
  const current = after === open ? open : null;
  expect(store.getState().shifts.currentShift).toEqual(current);
  expect(await currentShiftCopies.read(12)).toMatchObject({ shift: current, mustOpenShift: true });
});
