/*
 * Holds back the answers of a mocked ShiftService, to check that a late list replaces neither what
 * a newer filter found nor newer cash amounts.
 */
import type { Shift, Store } from '../../../state/records';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { setCurrentShift, upsertShift } from '../../../state/slices/shiftsSlice';
import { store } from '../../../state/store';
import { ShiftService } from '../../services/ShiftService';
import { shiftLoads } from '../shiftLoads';

jest.mock('../../../offline/offlineStore');

it('lists what the newest filter found, whichever answer comes last', async () => {
  const answers: ((answer: { success: true; data: { shifts: Shift[] } }) => void)[] = [];
  jest
    .spyOn(ShiftService, 'getShifts')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const loads = ['open', 'closed'].map((status) => shiftLoads.loadShifts(3, { status }));
  const found = (shiftId: number) => ({
    success: true as const,
    data: { shifts: [{ shiftId } as Shift] },
  });
  // The newer question, for closed shifts, is answered first with shift 2; shift 1 then comes for
  // the older one and must be dropped.
  answers[1]?.(found(2));
  answers[0]?.(found(1));
  await Promise.all(loads);
  expect(store.getState().shifts.shifts).toEqual([{ shiftId: 2 }]);
});

it('never brings older cash to the current shift with a late list', async () => {
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  const withCash = (shiftExpectedCash: number) =>
    ({ shiftId: 1, shiftStatus: 'open', shiftExpectedCash }) as Shift;
  let answer = () => {};
  // A promise runs its function at once, so answer is already the real one before the loader
  // starts.
  jest.spyOn(ShiftService, 'getShifts').mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve({ success: true, data: { shifts: [withCash(100)] } });
    }),
  );
  const loading = shiftLoads.loadShifts(3);
  // The late list says 100 for the same shift. The different amounts, 89 for the current shift and
  // 60 in the list, show that each keeps its own last change.
  store.dispatch(setCurrentShift(withCash(100)));
  store.dispatch(upsertShift(withCash(60)));
  store.dispatch(setCurrentShift(withCash(89)));
  answer();
  await loading;
  const { currentShift, shifts } = store.getState().shifts;
  expect(currentShift).toEqual(withCash(89));
  expect(shifts).toEqual([withCash(60)]);
});
