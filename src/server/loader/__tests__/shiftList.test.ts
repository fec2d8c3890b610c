import type { Shift } from '../../../state/records';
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
  answers[1]?.(found(2));
  answers[0]?.(found(1));
  await Promise.all(loads);
  expect(store.getState().shifts.shifts).toEqual([{ shiftId: 2 }]);
});
