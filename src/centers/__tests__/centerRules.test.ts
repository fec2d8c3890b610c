/*
 * Pins down the rules for storage centers with literal inputs and results: which ones are primary
 * or active, how lists are ordered, how dates and quantities read, and what a right allows. No
 * screen, store or request takes part, so the tests don't depend on each other. Where a row of
 * inputs goes through one function, the results are compared by position, and a new input needs
 * its result at the same place.
 */
import type { StorageCenter } from '../../state/records';
import { plainQuantity } from '../../ui/text/amounts';
import {
  filterCenters,
  isActiveCenter,
  isPrimaryCenter,
  showsCenterPicker,
  sortCenterRows,
  sortCenters,
} from '../centerRecords';
import { centerMenuActions, centerStockRights, storageCenterRights } from '../centerRights';
import { moveQuantityProblem } from '../centerStock';
import { lastMoveText, lowStockText } from '../centerTexts';
import { centerSearchTerm } from '../contents/useCenterItems';

/**
 * The name doubles as the id, so two centers made with the same name are the same record to a
 * lookup by id. `more` is spread last and can replace any field.
 */
const center = (storageCenterName: string, more: Partial<StorageCenter> = {}): StorageCenter => ({
  storageCenterId: storageCenterName,
  storageCenterName,
  storageCenterStatus: 'active',
  ...more,
});
const names = (centers: StorageCenter[]) => centers.map((row) => row.storageCenterName);

test('the primary center and active ones are known in every form the service writes', () => {
  const primary = (flag: StorageCenter['storageCenterIsPrimary']) =>
    isPrimaryCenter(center('x', { storageCenterIsPrimary: flag }));
  expect([true, 1, '1'].map(primary)).toEqual([true, true, true]);
  // The flag must be exactly true, 1 or '1'; the text 'true' and the number 2 don't count.
  expect(['true', 2, 0, '0', null, undefined].some((flag) => primary(flag))).toBe(false);
  expect(isActiveCenter(center('x', { storageCenterStatus: 'ACTIVE' }))).toBe(true);
  const archived = center('old', { storageCenterStatus: 'archived' });
  // Three centers, but one active: the picker counts active ones only.
  expect(showsCenterPicker([center('a'), archived, archived])).toBe(false);
  expect(showsCenterPicker([center('a'), center('b')])).toBe(true);
});

test('centers are sorted and searched the way people read them', () => {
  const shop = center('Shop', { storageCenterIsPrimary: 1, storageCenterLocation: 'Lusaka' });
  const centers = [center('Warehouse', { stockValue: ' 12.5 ' }), center('back room'), shop];
  // By plain character codes 'Warehouse' would come before 'back room', as capitals have lower
  // codes.
  expect(names(sortCenters(centers))).toEqual(['Shop', 'back room', 'Warehouse']);
  expect(names(filterCenters(centers, '  LUS '))).toEqual(['Shop']);
  expect(filterCenters(centers, '  ')).toHaveLength(3);
  // Back room and Shop have no stock value and count as 0. The tie keeps the order they were given
  // in, and the primary center isn't moved up.
  expect(names(sortCenterRows(centers, 'stockValue', 'desc'))).toEqual([
    'Warehouse',
    'back room',
    'Shop',
  ]);
  const moved = [center('moved', { lastMoveAt: '2026-03-01 08:00:00' }), center('never')];
  expect(names(sortCenterRows(moved, 'lastMoveAt', 'asc'))).toEqual(['never', 'moved']);
});

test('the last move is told in days', () => {
  // Month 2 is March. At one minute past midnight, 23:59 of the day before is two minutes ago and
  // still reads Yesterday, because calendar days are counted, not hours.
  const now = new Date(2026, 2, 10, 0, 1);
  // From 4 to 10 March is 6 days, the last distance told in days; at 7 the date is shown. A day
  // still to come reads Today, and a time with a trailing Z doesn't fit the accepted pattern.
  const cases: [string | null, string | null][] = [
    ['2026-03-12', 'Today'],
    ['2026-03-09 23:59', 'Yesterday'],
    ['2026-03-04T10:00:00', '6 days ago'],
    ['2026-03-03 00:00:00', '3 Mar 2026'],
    ['2026-03-09T23:59:00Z', null],
    [null, null],
  ];
  // Each result is compared together with its input, so a failure shows which time it was.
  for (const [time, text] of cases) expect([time, lastMoveText(time, now)]).toEqual([time, text]);
  expect([0, undefined, 1.9, '3'].map(lowStockText)).toEqual([
    null,
    null,
    '1 item low on stock',
    '3 items low on stock',
  ]);
});

test('quantities are shown short and checked before a stock change', () => {
  const shown = ['2.50', 0.125, -0.004, -1.5, 'abc', null, 1234567.891].map(plainQuantity);
  // -0.004 rounds to zero and loses its minus sign; what can't be read as a number shows as 0.
  expect(shown).toEqual(['2.5', '0.13', '0', '-1.5', '0', '0', '1234567.89']);
  expect(['99999999.99', '.5', '5.', '+5'].map(moveQuantityProblem)).toEqual(Array(4).fill(null));
  // The first check that fails gives the message. 100000000 is only 0.01 above the limit, and
  // 1.005 gets past every check but the last.
  expect(['', '1,5', '-2', '100000000', '1.005'].map(moveQuantityProblem)).toEqual([
    'Enter a quantity.',
    'Quantity must be a number.',
    'Quantity must be more than zero.',
    'Quantity can be at most 99,999,999.99.',
    'Quantity can have at most 2 decimal places.',
  ]);
});

test('rights follow the center', () => {
  const holding =
    (...features: string[]) =>
    (feature: string) =>
      features.includes(feature);
  // Holding every feature doesn't show the value to someone who isn't the owner, while the owner
  // may move stock without holding any.
  expect(storageCenterRights(false, () => true).seesValue).toBe(false);
  expect(storageCenterRights(true, () => false)).toMatchObject({ move: true, seesValue: true });
  const adder = holding('inventory.addStock');
  // inventory.addStock counts in the primary center only. Elsewhere both directions hang on
  // storageCenter.manageStock, which this user lacks.
  expect(centerStockRights(true, false, adder)).toEqual({ add: true, remove: false });
  expect(centerStockRights(false, false, adder)).toEqual({ add: false, remove: false });
  const everything = { update: true, archive: true };
  const menu = (archived: boolean, primary: boolean, rights = everything) =>
    centerMenuActions({ archived, primary }, rights);
  expect(menu(false, true)).toMatchObject({ edit: true, archive: false, restore: false });
  expect(menu(true, false)).toMatchObject({ edit: false, archive: false, restore: true });
  // Restoring needs the archive right and editing needs a center that isn't archived, so the
  // update right alone leaves nothing to offer here.
  expect(menu(true, false, { update: true, archive: false }).any).toBe(false);
});

test('the service is asked only for what stands plainly in the names that a search finds', () => {
  const items = ['Milk 500 ml', 'Water 500ml', 'Café Africafé', 'Sugar 2 kg'].map((name) => ({
    businessItemName: name,
    businessItemSku: 'CMM-000012',
  }));
  const asked = (typed: string) => centerSearchTerm(typed, items);
  // '500ml' is written once with a space and once without, so only '500' stands in both names.
  // 'cafe' is cut to 'caf' because the name has an accented letter there.
  expect(['milk', '500ml', 'cafe ', '2kg sugar', 'cmm-000012', 'Unknown'].map(asked)).toEqual([
    'milk',
    '500',
    'caf',
    'sugar',
    'cmm-000012',
    'unknown',
  ]);
});
