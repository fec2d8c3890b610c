import type { Shift, Store } from '../../state/records';
import {
  closeShiftPromptFor,
  heldShift,
  promptChoices,
  promptMessage,
} from '../leaving/closeShiftPrompt';

const shift = { shiftId: 1, shiftStatus: 'open', userId: 7, storeId: 3 } as Shift;
const entry = (storeName: string) => ({ storeId: 3, storeName, shift });

it.each([
  ['nothing held offline', { online: false, openShifts: null, current: null }, 'none', ''],
  [
    'a shift held offline',
    { online: false, openShifts: null, current: entry('A') },
    'offline',
    "You're offline, so the shift can't be closed now. It stays open.",
  ],
  [
    'no list, but a held shift',
    { online: true, openShifts: null, current: entry('A') },
    'one',
    'Your shift in A is still open.',
  ],
  ['a list that says none', { online: true, openShifts: [], current: entry('A') }, 'none', ''],
  [
    'one in a store without a name',
    { online: true, openShifts: [entry(' ')], current: null },
    'one',
    'Your shift is still open.',
  ],
  [
    'shifts in three stores',
    { online: true, openShifts: ['A', 'B', 'C'].map(entry), current: null },
    'several',
    'Your shifts in A, B and C are still open. Close each one from its own store.',
  ],
])('asks about %s', (_, known, kind, message) => {
  const prompt = closeShiftPromptFor(known);
  expect([prompt.kind, promptMessage(prompt)]).toEqual([kind, message]);
  // Only a shift that can be closed from here offers it.
  expect(promptChoices(prompt).some(({ choice }) => choice === 'close')).toBe(kind === 'one');
});

it("holds only the user's own open shift", () => {
  const store = { storeId: '3', storeName: 'Shop' } as unknown as Store;
  expect(heldShift(shift, store, '7')).toMatchObject({ storeId: 3, storeName: 'Shop' });
  expect(heldShift(shift, store, 8)).toBeNull();
  expect(heldShift({ ...shift, shiftStatus: 'closed' }, store, 7)).toBeNull();
});
