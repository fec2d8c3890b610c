/*
 * Covers the rules for moving stock between two centers: reading typed quantities, checking a
 * form, filling in the destination, carrying a started form on and placing the messages of a
 * refused move. They are functions of plain values, so no screen or request is needed. Center 1 is
 * the primary one in the shared examples, and many expected results follow from that, since it is
 * the destination suggested when another center is the source.
 */
import type { StorageCenter } from '../../state/records';
import {
  moveFormView,
  moveTouchesPrimary,
  picksAfterReload,
  toAfterFromPick,
} from '../moves/moveCenters';
import { readMoveErrors } from '../moves/moveErrors';
import {
  afterMove,
  EMPTY_MOVE,
  type MoveForm,
  withDestination,
  withPreset,
} from '../moves/moveForm';
import {
  afterMoveText,
  moveBody,
  moveLineFor,
  moveLineProblem,
  moveProblem,
  parseMoveQuantity,
} from '../moves/moveLines';

const center = (storageCenterId: number, storageCenterIsPrimary = 0): StorageCenter => ({
  storageCenterId,
  storageCenterName: `Center ${storageCenterId}`,
  storageCenterIsPrimary,
  storageCenterStatus: 'active',
});
const [shop, yard, room] = [center(1, 1), center(2), center(3)];

test('a line tells what the move leaves at the source', () => {
  expect(['5', '05.5', '.5', '99999999.99'].map(parseMoveQuantity)).toEqual([
    5, 5.5, 0.5, 99999999.99,
  ]);
  // Stricter than moveQuantityProblem, which lets '5.' and '+5' pass. Zero gives null as well, so
  // a number from this reader can be used as a quantity without another check.
  for (const typed of ['5.', '5.255', '+5', '-1', '1e3', '1,5', '0', '0.00', '', '100000000'])
    expect([typed, parseMoveQuantity(typed)]).toEqual([typed, null]);
  // Moving all that is there is allowed: 2.5 less 2.5 leaves 0 and isn't short. Stock may be a
  // number or a text, and unreadable stock counts as none.
  expect(afterMoveText('2.5', '2.5')).toEqual({ text: '0', short: false });
  expect(afterMoveText(2.5, '3')).toEqual({ text: 'Only 2.5 there', short: true });
  expect(afterMoveText('oops', '1')).toEqual({ text: 'None there', short: true });
  // With null for the stock, a valid quantity isn't held against the line.
  expect(moveLineProblem(null, '1')).toBeNull();
  // A quantity that can't be read gives a dash and isn't called short; telling what is wrong with
  // it is left to moveLineProblem.
  expect(afterMoveText(5, '1,5')).toEqual({ text: '—', short: false });
  expect(moveLineProblem(5, '')).toBe('Enter a quantity above 0, with at most 2 decimals.');
});

test('the form names its first problem', () => {
  // Centers are checked before lines. 1 and '1' count as the same center, and 200 lines are still
  // accepted where 201 are not.
  expect([
    moveProblem(null, 2, 1),
    moveProblem(1, null, 1),
    moveProblem(1, '1', 1),
    moveProblem(1, 2, 0),
    moveProblem(1, 2, 201),
    moveProblem(1, 2, 200),
  ]).toEqual([
    'Pick the storage center to move from.',
    'Pick the storage center to move to.',
    'Pick two different storage centers.',
    'Add at least one item.',
    'At most 200 items per transfer.',
    null,
  ]);
  const line = moveLineFor({ businessItemId: '7', businessItemName: 'Rice' });
  const lines = [{ ...line, quantity: ' 2.5 ' }];
  // Ids and quantities typed or stored as texts go out as numbers. Blank notes are not sent as a
  // text; toEqual treats a missing key and an undefined one alike.
  expect(moveBody(1, 2, '  ', lines)).toEqual({
    fromStorageCenterId: 1,
    toStorageCenterId: 2,
    lines: [{ businessItemId: 7, quantity: 2.5 }],
  });
  expect(moveBody(1, 2, ' top-up ', lines).notes).toBe('top-up');
});

test('the destination follows the source', () => {
  // With two centers only one can be the other end, so it is filled in. With three, Shop as the
  // source leaves two candidates and gives null, while source 3 suggests the primary center unless
  // 2 was already picked.
  expect(toAfterFromPick([shop, yard], 1, null, false)).toBe(2);
  expect(toAfterFromPick([shop, yard, room], 1, null, false)).toBeNull();
  expect(toAfterFromPick([shop, yard, room], 3, null, false)).toBe(1);
  expect(toAfterFromPick([shop, yard, room], 3, 2, false)).toBe(2);
  // With true as the last argument nothing is filled in, although Shop is the one center left.
  expect(toAfterFromPick([shop, yard], 2, null, true)).toBeNull();
  // Center 3 isn't in the new list, so that pick is dropped and reported as gone. The other is
  // found and keeps the form it had, the text '2'.
  expect(picksAfterReload([shop, yard], 3, '2')).toEqual({
    from: null,
    to: '2',
    fromGone: true,
    toGone: false,
  });
  // An empty list voids no pick.
  expect(picksAfterReload([], 3, 2)).toMatchObject({ from: 3, to: 2 });
});

test('a move from another center starts anew, and one for the same center goes on', () => {
  const rice = { businessItemId: 7, businessItemName: 'Rice', businessItemSellingPrice: 1 };
  const centers = [shop, yard, room];
  const from = (center: StorageCenter, form: MoveForm, businessItemId: number | null = null) =>
    withPreset(form, { fromStorageCenterId: center.storageCenterId, businessItemId }, centers, [
      rice,
    ]);
  // A form in progress: Yard as the source, Rice as a line, the suggested destination changed to
  // 3, and notes written.
  const begun = { ...withDestination(from(yard, EMPTY_MOVE, 7), 3), notes: 'For Monday' };
  expect(from(yard, begun)).toMatchObject({ from: 2, to: 3, notes: 'For Monday' });
  expect(from(yard, begun).lines).toEqual(begun.lines);
  // Another source discards lines, notes and the chosen destination 3. The destination falls back
  // to the primary center.
  expect(from(room, begun)).toEqual({ ...EMPTY_MOVE, from: 3, to: 1 });
  // Once the move is made, even the same source begins with an empty form.
  expect(from(yard, afterMove(begun, begun, 'Moved'))).toEqual({ ...EMPTY_MOVE, from: 2, to: 1 });
});

test('the form waits for two centers, and knows when the shop is touched', () => {
  const view = (loaded: boolean, failed: boolean, isOffline: boolean, activeCenters: number) =>
    moveFormView({ loaded, failed, isOffline, activeCenters });
  // Centers that are loaded outweigh a failure and being offline, but fewer than two lead to
  // 'add-second'. With nothing loaded, a failure is told before being offline.
  expect([view(true, true, true, 2), view(true, false, true, 1)]).toEqual(['form', 'add-second']);
  expect([view(false, true, true, 0), view(false, false, true, 0)]).toEqual(['error', 'offline']);
  const move = {
    storageCenterTransferId: 9,
    fromStorageCenterId: 2,
    fromStorageCenterName: '',
    toStorageCenterId: 3,
    toStorageCenterName: '',
    createdAt: '',
  };
  // Neither 2 nor 3 is primary. The text '1' still finds center 1, and without a list the primary
  // center can't be ruled out, so the answer is true.
  expect(moveTouchesPrimary(move, [shop, yard, room])).toBe(false);
  expect(moveTouchesPrimary({ ...move, toStorageCenterId: '1' }, [shop])).toBe(true);
  expect(moveTouchesPrimary(move, [])).toBe(true);
});

test('the messages of a refused move find their lines', () => {
  const errors = [
    { index: 0, message: 'first' },
    { index: 0, message: 'second' },
    { index: 2, message: 'beyond' },
    'beyond',
  ];
  const found = readMoveErrors({ errors: errors as never }, 2, 'fallback');
  // A line keeps only its first message. Two lines have the indexes 0 and 1, so index 2 has no
  // line to go to, and the two 'beyond' entries end as one general message.
  expect([...found.lineErrors]).toEqual([[0, 'first']]);
  expect(found.generalErrors).toEqual(['beyond']);
  const byField = readMoveErrors({ errors: { notes: ['Too long', 'x'] } }, 2, 'fallback');
  expect(byField.generalErrors).toEqual(['Too long']);
  expect(readMoveErrors({}, 1, 'fallback').generalErrors).toEqual(['fallback']);
});
