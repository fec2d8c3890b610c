/*
 * Checks whether a sale may go on, or is held because the cashier has no open shift. Each case
 * lays changes over a till that would be refused, runs the result through tillShiftCheck, and
 * hands it to shiftHoldForSale together with fake operations for the service, the device copy and
 * the connection. A null result lets the sale through; otherwise the result carries the text to
 * show and whether to offer opening a shift.
 */
import type { CurrentShiftAnswer, CurrentShiftCopy, Shift } from '../../state/records';
import {
  isShiftRequiredRefusal,
  OFFLINE_SHIFT_REQUIRED_TEXT,
  SHIFT_REQUIRED_ERROR,
  shiftHoldForSale,
  tillShiftCheck,
} from '../shiftBeforeSale';

/**
 * The user id is text here and a number in the till below, so the 'own shift open' cases also
 * prove that '7' and 7 count as the same cashier.
 */
const shift = (changes: Partial<Shift> = {}): Shift => ({
  shiftId: 1,
  shiftStatus: 'open',
  userId: '7',
  storeId: 3,
  shiftOpenedAt: '2026-03-05 08:00:00',
  ...changes,
});

/**
 * Without changes this till is held: online, loaded, no shift, and one required. A case therefore
 * names just what differs.
 */
const till = {
  storeRequireShiftToSell: 1,
  isOwner: false,
  isOffline: false,
  currentShift: null as Shift | null,
  currentShiftLoaded: true,
  currentShiftFromDevice: false,
  mustOpenShift: true as boolean | null,
  userId: 7,
  storeId: 3,
};

const copy = (shiftInCopy: Shift | null, mustOpenShift: boolean | null): CurrentShiftCopy => ({
  shift: shiftInCopy,
  mustOpenShift,
  savedAt: '',
});

const ask = { askToOpen: true, text: SHIFT_REQUIRED_ERROR };
const hold = { askToOpen: false, text: OFFLINE_SHIFT_REQUIRED_TEXT };
/**
 * A promise that never settles, for a service or a device that stays silent.
 */
const never = () => new Promise<never>(() => {});

/**
 * By default the service answers null, there is no saved copy, and the connection is still there
 * afterwards. The limit of 20 ms keeps the silent cases quick.
 */
const operations = (changes: {
  answer?: CurrentShiftAnswer | null;
  saved?: CurrentShiftCopy;
  offlineAfterwards?: boolean;
}) => ({
  loadFromApi: jest.fn(async () => changes.answer ?? null),
  readDeviceCopy: async () => changes.saved,
  isOfflineNow: () => changes.offlineAfterwards ?? false,
  timeLimitMs: 20,
});

describe('whether a sale waits for a shift', () => {
  const offline = { isOffline: true };
  // Nothing has been loaded yet, so the check has to ask the service first.
  const unknown = { currentShiftLoaded: false, mustOpenShift: null };
  // Offline, the copy goes before the store's setting: copy(null, false) frees the sale although
  // storeRequireShiftToSell is 1. With no copy the setting decides, so ' TRUE ' holds the sale and
  // '0' does not. An owner whose copy has null for mustOpenShift goes free, but is held when it
  // says true.
  it.each([
    ['online, none open', {}, {}, ask],
    ['online, the owner has to as well', { isOwner: true }, {}, ask],
    ['online, own shift open', { currentShift: shift() }, {}, null],
    ['online, not required', { mustOpenShift: false }, {}, null],
    [
      'the service says so when asked',
      unknown,
      { answer: { shift: null, mustOpenShift: true } },
      ask,
    ],
    ['no answer, still online', unknown, {}, null],
    ['no answer, now offline', unknown, { offlineAfterwards: true }, hold],
    ['offline, own shift in the copy', offline, { saved: copy(shift(), true) }, null],
    ["offline, another store's shift", offline, { saved: copy(shift({ storeId: 4 }), true) }, hold],
    [
      "offline, another cashier's shift",
      offline,
      { saved: copy(shift({ userId: 8 }), true) },
      hold,
    ],
    ['offline, the copy frees the user', offline, { saved: copy(null, false) }, null],
    [
      'offline, the copy binds the owner',
      { ...offline, isOwner: true },
      { saved: copy(null, true) },
      hold,
    ],
    [
      'offline, the owner without a word',
      { ...offline, isOwner: true },
      { saved: copy(null, null) },
      null,
    ],
    ['offline, the setting decides', { ...offline, storeRequireShiftToSell: ' TRUE ' }, {}, hold],
    ['offline, the setting is off', { ...offline, storeRequireShiftToSell: '0' }, {}, null],
  ])('%s', async (_case, state, world, expected) => {
    const input = tillShiftCheck({ ...till, ...state });
    await expect(shiftHoldForSale(input, operations(world))).resolves.toEqual(expected);
  });

  it('asks the service rather than trusting what the phone had kept', async () => {
    // The same open shift would let the sale through had it come from the service. Marked as
    // coming from the device while online, it gives way to the answer that no shift is open.
    const input = tillShiftCheck({ ...till, currentShift: shift(), currentShiftFromDevice: true });
    const world = operations({ answer: { shift: null, mustOpenShift: true } });
    await expect(shiftHoldForSale(input, world)).resolves.toEqual(ask);
  });

  it('never waits for ever, and never fails', async () => {
    const silent = { ...operations({}), loadFromApi: never, readDeviceCopy: never };
    const broken = {
      ...operations({ offlineAfterwards: true }),
      // Throws during the call itself instead of returning a rejected promise, so a handler
      // attached to the returned promise would not be enough.
      loadFromApi: () => {
        throw new Error('broken');
      },
    };
    const input = tillShiftCheck({ ...till, ...unknown });
    // After silence the connection decides. Still online, the sale goes through; offline with no
    // readable copy, the setting of 1 holds it. The broken service ends in the same hold because
    // isOfflineNow then says true.
    await expect(shiftHoldForSale(input, silent)).resolves.toBeNull();
    await expect(shiftHoldForSale({ ...input, isOffline: true }, silent)).resolves.toEqual(hold);
    await expect(shiftHoldForSale(input, broken)).resolves.toEqual(hold);
  });
});

// The text must be an entire entry of a list. An added full stop, the same list inside an object,
// an empty list and null all fail, so rewording the constant alone would stop the refusal from
// being recognised.
it("knows the service's refusal by its exact words", () => {
  expect(isShiftRequiredRefusal([SHIFT_REQUIRED_ERROR])).toBe(true);
  for (const errors of [
    [],
    [`${SHIFT_REQUIRED_ERROR}.`],
    { shift: [SHIFT_REQUIRED_ERROR] },
    null,
  ]) {
    expect(isShiftRequiredRefusal(errors)).toBe(false);
  }
});
