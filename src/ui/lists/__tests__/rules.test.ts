/*
 * Checks the rules behind the lists without drawing anything: what a search finds, how the
 * service's finds join the phone's records, which dates a period lets through and what the period
 * cards add up. Today is handed in as a fixed date wherever it counts, so the results don't depend
 * on the day of the run.
 */
import type { Expense, Purchase, PurchasesReturn, Sale, SalesReturn } from '../../../state/records';
import { withDay } from '../../forms/dayRange';
import { datePasses, type PeriodOption } from '../periods';
import { listPeriodCards } from '../periodTotals';
import {
  purchaseMatches,
  purchasesReturnMatches,
  saleIdOf,
  saleMatches,
  salesReturnMatches,
  searchTerm,
  serviceTerm,
  withServerMatches,
} from '../searchMatchers';

/**
 * Lets a case name only the fields it is about; the code under test meets undefined for the
 * others.
 */
const sale = (fields: Partial<Sale>) => fields as Sale;

describe('search', () => {
  // Has no client's name, which is why 'walk' should find it. The first eight characters of its
  // client id are what the 'OFF-' code shows.
  const walkIn = sale({
    saleId: 7,
    saleMadeByPerson: 'Grace Banda',
    paymentMethod: '06',
    saleMobileMoneyProvider: 'Airtel',
    saleClientId: '81387fea-3a5c-4e1d-9f00-123456789abc',
    saleItems: [{ businessItemName: 'Brown Sugar 1kg' }] as Sale['saleItems'],
  });

  // A number may be padded to six digits but not to seven, and a word before it must fit a sale,
  // so 'purchase 7' fails. A lone '8' is read as a number and not as the start of the client id.
  // 'banda walk' fails because its words come from two different texts of the sale.
  it.each([
    ['#7', true],
    ['007', true],
    ['000007', true],
    ['0000007', false],
    ['SID00007', true],
    ['sid 7', true],
    ['Sale • 00007', true],
    ['purchase 7', false],
    ['OFF-81387FEA', true],
    ['81387fea', true],
    ['8', false],
    ['#x', false],
    [' Brown   SUGAR ', true],
    ['sugar 1kg', true],
    ['walk', true],
    ['mobile money · air', true],
    ['grace', true],
    ['banda walk', false],
  ])('of a sale for "%s" is %s', (typed, found) => {
    expect(saleMatches(walkIn, searchTerm(typed))).toBe(found);
  });

  it('finds the other records by their own texts', () => {
    const returned = {
      salesReturnId: 3,
      returnReason: 'wrongProduct',
      returnMadeByPerson: 'Ann',
    } as SalesReturn;
    const bought = { purchaseId: 4, supplierName: 'Kabwe Mills' } as Purchase;
    const sentBack = {
      purchasesReturnId: 5,
      supplierName: 'Kabwe',
      returnReason: 'damaged',
    } as PurchasesReturn;
    expect(salesReturnMatches(returned, searchTerm('Wrong   PRODUCT'))).toBe(true);
    expect(salesReturnMatches(returned, 'wrongproduct')).toBe(true);
    // 'wrong item' is no part of the stored 'wrongProduct', so a reason must be found by other
    // wording as well.
    expect(salesReturnMatches(returned, 'wrong item')).toBe(true);
    expect(purchaseMatches(bought, 'mills')).toBe(true);
    expect(purchasesReturnMatches(sentBack, 'damaged')).toBe(true);
    expect(purchasesReturnMatches(sentBack, 'mills')).toBe(false);
  });

  // Of several words one is sent, here the longer. A record number loses its prefix and its zeros,
  // so 'sid00438' becomes '438', while '2kg' is no record number and stays whole.
  it.each([
    ['sugar', 'sugar'],
    ['juice mangoes', 'mangoes'],
    ['#134', '134'],
    ['sid00438', '438'],
    ['sales return • 00012', '12'],
    ['2kg', '2kg'],
  ])('asks the service for what it surely understands of "%s"', (term, asked) => {
    expect(serviceTerm(term)).toBe(asked);
  });

  it("keeps the phone's copy of what the service found too", () => {
    const phone = [sale({ saleId: 1 }), sale({ saleId: 2 })];
    // The text '2' and the number 2 are the same id, so the phone's record stays and no row is
    // added. The record without an id is dropped, and 9 comes in once though it was found twice.
    const found = [sale({ saleId: '2' }), sale({ saleId: 9 }), sale({}), sale({ saleId: 9 })];
    const { rows, serverIds } = withServerMatches(phone, found, saleIdOf);
    expect(rows).toEqual([...phone, found[1]]);
    expect([...serverIds]).toEqual(['2', '9']);
  });
});

describe('periods', () => {
  // A Sunday: its week began on Monday the 23rd.
  const now = new Date(2026, 2, 29, 15);
  // The end is the last millisecond of 10 March, so that the whole day belongs to the range.
  const range = {
    startDate: new Date(2026, 2, 1),
    endDate: new Date(2026, 2, 10, 23, 59, 59, 999),
  };

  // 'month' passes 2 April although now is in March: a moment after today isn't held back. A
  // missing or invalid date passes 'all' but not 'month'.
  it.each<[PeriodOption, Date | null, boolean]>([
    ['all', null, true],
    ['today', new Date(2026, 2, 29), true],
    ['today', new Date(2026, 2, 28, 23, 59), false],
    ['week', new Date(2026, 2, 23), true],
    ['week', new Date(2026, 2, 22, 23, 59), false],
    ['month', new Date(2026, 3, 2), true],
    ['month', new Date(2026, 1, 28), false],
    ['month', null, false],
    ['month', new Date(Number.NaN), false],
    ['custom', new Date(2026, 2, 10, 23), true],
    ['custom', new Date(2026, 2, 11), false],
  ])('"%s" over %s passes: %s', (option, moment, passes) => {
    expect(datePasses(moment, option, range, now)).toBe(passes);
  });

  it('waits for both ends of a custom range', () => {
    // With no end chosen yet nothing is filtered, so even a missing date passes.
    expect(datePasses(null, 'custom', { startDate: now }, now)).toBe(true);
  });

  it('sums what the written days hold, up to today', () => {
    const purchase = (day: string, total: unknown, deliveryStatus?: string) =>
      ({
        purchaseCreatedAt: day,
        deliveryStatus,
        purchaseItems: [{ itemTotal: total }],
      }) as unknown as Purchase;
    // Today has 10.10 and 'free', which counts as a record but adds 0: 10.1 from 2. The week adds
    // 0.2 of the 23rd, the month 5 of the 1st. Tomorrow's, the cancelled one and the one without a
    // readable day are left out. The sums are compared exactly, so a rest from adding fractions
    // would show.
    const purchases = [
      purchase('2026-03-29 23:30:00', '10.10'),
      purchase('2026-03-29', 'free'),
      purchase('2026-03-23T00:00:00Z', 0.2),
      purchase('2026-03-01', 5),
      purchase('2026-03-30', 100),
      purchase('2026-03-29', 100, 'Cancelled'),
      purchase('soon', 100),
    ];
    const cards = listPeriodCards('purchases', purchases, { year: 2026, month: 3, day: 29 });
    expect(cards.map(({ amount, count }) => [amount, count])).toEqual([
      [10.1, 2],
      [10.3, 3],
      [15.3, 4],
    ]);
    // An empty amount adds nothing, yet the expense is counted.
    const expenses = [{ expenseCreatedAt: '2026-03-29', expenseAmount: '' }] as Expense[];
    expect(
      listPeriodCards('expenses', expenses, { year: 2026, month: 3, day: 29 })[0],
    ).toMatchObject({
      amount: 0,
      count: 1,
    });
  });
});

it('lets the other end of a range of days follow', () => {
  const range = { first: '2026-03-05', last: '2026-03-09' };
  // Moving the first day past the last takes the last along, and the other way round. A day that
  // keeps the order changes its own end only.
  expect(withDay(range, 'first', '2026-03-10')).toEqual({
    first: '2026-03-10',
    last: '2026-03-10',
  });
  expect(withDay(range, 'last', '2026-02-28')).toEqual({ first: '2026-02-28', last: '2026-02-28' });
  expect(withDay(range, 'last', '2026-03-07')).toEqual({ ...range, last: '2026-03-07' });
});
