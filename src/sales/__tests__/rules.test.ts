/*
 * Checks the plain rules behind a sale: reading typed money, choosing and checking a payment,
 * limiting quantities by stock, wording the summary and building the request body. The functions
 * get their input as arguments and are judged by what they return, so these tests need no store or
 * network. Many rows mix numbers with text because the same value can arrive in either form.
 */
import { readNumber } from '../../state/readNumber';
import type { BusinessItem, Customer, MobileMoneyProvider, SaleItem } from '../../state/records';
import { findProvider, groupedMoney, moneyFromText, nextMoneyText, recordTotal } from '../../ui';
import { checkSaleQuantity } from '../cart/saleQuantity';
import { paymentProblem, salePayment } from '../checkout/salePayment';
import {
  creditPreview,
  owesAlreadyText,
  saleCode,
  saleCompleteSummary,
} from '../checkout/saleSummary';
import { buildSaleBody, createNewSale, recordId } from '../saleRecords';
import { saleErrorText } from '../sending/refusalText';

describe('typed money', () => {
  // A comma followed by exactly three digits groups thousands, unless only a zero stands before
  // it: 1,234 is 1234, but 0,500 is 0.5. With any other number of digits after it, the last comma
  // is the decimal mark, so 1,000,00 reads 1000. After the first point, further points are
  // ignored.
  it.each([
    ['1,234.56', 1234.56],
    ['1,234', 1234],
    ['1,5', 1.5],
    ['1,2345', 1.23],
    ['0,500', 0.5],
    ['12,345,678', 12345678],
    ['1,000,00', 1000],
    [',5', 0.5],
    ['K 1 200.50', 1200.5],
    ['1.2.3', 1.23],
    ['', 0],
    ['.', 0],
  ])('%s reads %d', (typed, amount) => expect(moneyFromText(typed)).toBe(amount));

  it('keeps the box as it was when an amount gets too large', () => {
    expect(nextMoneyText('9999999', '100000000')).toBe('9999999');
    expect(nextMoneyText('9999999', '99999999.99')).toBe('99999999.99');
    // The old text comes back without its commas. With them, 150,000,00 would read as 150,000.00
    // and not as the fifteen million that its digits spell.
    expect(nextMoneyText('150,000,00', '150,000,000')).toBe('15000000');
    expect(nextMoneyText('123456,50', '123456,500')).toBe('123456,50');
  });
});

describe('payment', () => {
  const named = { customerId: 7, customerName: 'Corner Shop' } as Customer;
  // Marks the default customer, who stands for nobody in particular and therefore cannot buy on
  // credit.
  const walkIn = { ...named, customerIsDefault: 1 };

  // Only cash keeps the typed 500 against a total of 120, because the change is worked out from
  // it. Credit turns from 02 into 03 as soon as any money is paid, even 0.01.
  it.each([
    ['cash keeps what was handed over', '01', 500, '01', 500],
    ['a bank transfer pays the total', '08', 500, '08', 120],
    ['credit pays nothing', '02', 0, '02', 0],
    ['credit with money is cash and credit', '02', 0.01, '03', 0.01],
  ])('%s', (_, picked, typed, paymentMethod, amountPaid) => {
    expect(salePayment(picked, typed, 120)).toEqual({ paymentMethod, amountPaid });
  });

  // An empty box counts as 0, and paying the exact total passes for cash and for credit alike. A
  // missing customer blocks credit just as the default one does, but does not matter to method 06.
  it.each([
    ['01', '', 0, walkIn, 'not enough'],
    ['01', '1.14', 1.15, walkIn, 'not enough'],
    ['01', '1.15', 1.15, walkIn, null],
    ['02', '', 50, walkIn, 'Pick a customer'],
    ['02', '', 50, null, 'Pick a customer'],
    ['02', '50.01', 50, named, "can't be more"],
    ['02', '50', 50, named, null],
    ['06', '', 50, null, null],
  ])('%s with "%s" typed for %d', (method, typed, total, customer, problem) => {
    const found = paymentProblem({ method, typed, total, customer });
    if (problem === null) expect(found).toBeNull();
    else expect(found).toContain(problem);
  });

  it('finds a provider whichever way its id is written', () => {
    const providers = [{ mobileMoneyProviderId: '7', providerName: 'A' }] as MobileMoneyProvider[];
    expect(findProvider(providers, 7)).toBe(providers[0]);
    expect(findProvider(providers, null)).toBeNull();
  });
});

describe('stock', () => {
  const item = (changes: Partial<BusinessItem>) =>
    ({
      businessItemId: 4,
      businessItemStockTrackingEnabled: 1,
      businessItemType: 2,
      stockLevel: '5',
      ...changes,
    }) as BusinessItem;
  // The cart line already holds 3 of the 5 in stock. Its item id is text while the item has a
  // number, and the two must still match.
  const line = { saleItemId: 1, businessItemId: '4', itemQuantity: 3 } as SaleItem;

  // The limit is the stock level less what the cart holds, 5 - 3 = 2, while the message names the
  // full level. In floating point 3.3 - 3 falls just below 0.3 and 0.1 + 0.2 lands just above it,
  // so a bare comparison would refuse the last 0.3. The setting allows negative stock when it is
  // undefined, and 0, '0' and ' FALSE ' all forbid it.
  it.each([
    ['leaves what other lines hold', {}, 0, 2, { ok: true, maxQuantity: 2 }],
    ['names the stock level', {}, '0', 2.5, { maxQuantity: 2, message: 'Only 5 in stock' }],
    ['never goes below none', { stockLevel: -2 }, ' FALSE ', 1, { message: 'Out of stock' }],
    ['takes a hair too much', { stockLevel: 3.3 }, 0, 0.1 + 0.2, { ok: true, maxQuantity: 0.3 }],
    ['allows all without a setting', {}, undefined, 99, { ok: true, maxQuantity: null }],
    ['knows no limit for services', { businessItemType: '3' }, 0, 99, { maxQuantity: null }],
    ['knows no limit without a level', { stockLevel: 'abc' }, 0, 99, { maxQuantity: null }],
    ['reads "true" as tracked', { businessItemStockTrackingEnabled: 'true' }, 0, 9, { ok: false }],
  ])('%s', (_, changes, allowsNegative, wanted, expected) => {
    expect(checkSaleQuantity(item(changes), [line], allowsNegative, wanted)).toMatchObject(
      expected,
    );
  });

  it('does not count a line against itself', () => {
    // The last argument is the id of the line being changed. Its own 3 are left out, so all 5 are
    // free; counted against itself, it could not go above 2.
    expect(checkSaleQuantity(item({}), [line], 0, 5, 1).ok).toBe(true);
  });
});

describe('texts', () => {
  // Negative amounts carry a true minus sign, not a hyphen, and lose it when they round to zero.
  // Half cents go upwards, so -12.5 cents becomes -12, while 1.005 * 100 is slightly below 100.5
  // in floating point and gives 1.00. Text with a grouping comma is not read as a number here,
  // unlike typed money, and shows as 0.00.
  it.each([
    [1234.5, 'ZMW', 'ZMW 1,234.50'],
    [' 250 ', '', '250.00'],
    [-12.3, 'ZMW', 'ZMW −12.30'],
    [-0.004, 'ZMW', 'ZMW 0.00'],
    [-0.125, '', '−0.12'],
    [1.005, '', '1.00'],
    ['1,234.50', 'ZMW', 'ZMW 0.00'],
    [null, 'ZMW', 'ZMW 0.00'],
  ])('money %s', (value, currency, text) => expect(groupedMoney(value, currency)).toBe(text));

  it('reads, numbers and sums what the service sends in several forms', () => {
    // Blank text means no value and not 0, and a number with letters after it is refused as a
    // whole.
    expect([readNumber('  '), readNumber('12.50'), readNumber('12abc')]).toEqual([
      null,
      12.5,
      null,
    ]);
    // Only whole numbers get a code, so a sale that has just an offline id shows none.
    expect([42, ' 7 ', 'OFF-1A2B3C4D', 4.5].map(saleCode)).toEqual([
      'SID00042',
      'SID00007',
      '',
      '',
    ]);
    expect(owesAlreadyText('150', 'ZMW')).toBe('Owes ZMW 150.00 already.');
    expect(owesAlreadyText(0.004, 'ZMW')).toBeNull();
    expect(recordTotal([{ itemTotal: 10.1 }, { itemTotal: 2.4 }])).toBe(12.5);
  });

  it('tells all reasons of a refusal in one line', () => {
    // The reasons of all fields are joined and blank ones dropped. Without any reason the message
    // is used as it came, and only a blank message gives way to the fallback.
    const errors = { stock: ['Not enough stock'], payment: ['Pay first', ' '] };
    expect(saleErrorText({ errors, message: 'No' }, 'F')).toBe('Not enough stock Pay first');
    expect(saleErrorText({ errors: [], message: ' No ' }, 'F')).toBe(' No ');
    expect(saleErrorText({ message: ' ' }, 'F')).toBe('F');
  });

  const sale = {
    saleId: 42,
    queued: false,
    method: '01',
    methodLabel: 'Cash',
    saleCreatedAt: '2025-03-01 14:05:10',
    total: 95,
    paid: 100,
    customerName: null,
    customerOwes: null,
    currency: 'ZMW',
    taxProblem: 'ZRA refused this sale.',
  };
  const credit = {
    ...sale,
    method: '02',
    methodLabel: 'Credit',
    total: 200,
    paid: 50,
    customerName: 'Corner Shop',
    customerOwes: '350.00',
  };

  it('sums up a cash sale with the change to give', () => {
    expect(saleCompleteSummary(sale)).toMatchObject({
      codeLine: 'SID00042 · Cash · 14:05',
      rows: [{ value: 'ZMW 95.00' }, { label: 'Change to give', value: 'ZMW 5.00', strong: true }],
      owesLine: null,
      note: 'ZRA refused this sale.',
    });
  });

  it('sums up a credit sale, and promises nothing that only the service knows while it waits', () => {
    expect(saleCompleteSummary(credit)).toMatchObject({
      codeLine: 'SID00042 · Credit · Corner Shop',
      owesLine: 'Corner Shop now owes ZMW 350.00.',
    });
    // A waiting sale shows neither its number nor the new balance, even though both are in the
    // input. What goes on the account follows from the sale alone: 200 - 50 = 150.
    expect(saleCompleteSummary({ ...credit, queued: true })).toMatchObject({
      title: 'Sale saved on this phone',
      note: 'It will be sent when the network is back.',
      codeLine: 'Credit · Corner Shop',
      rows: [{}, { label: 'Paid now' }, { label: "On Corner Shop's account", value: 'ZMW 150.00' }],
      owesLine: null,
    });
  });

  it('shows what credit does to the account while it is typed', () => {
    const preview = {
      paid: 250,
      total: 200,
      customerName: 'C',
      owesBefore: '100',
      currency: 'ZMW',
    };
    // Paying 250 for 200 puts 0 on the account, not -50, so the customer still owes the 100 from
    // before.
    expect(creditPreview(preview).map(({ value }) => value)).toEqual([
      '250.00',
      'ZMW 0.00',
      'ZMW 100.00',
    ]);
    // When the earlier debt is unknown no new balance can be worked out, and that row is left out
    // instead of starting from 0.
    expect(creditPreview({ ...preview, owesBefore: null })).toHaveLength(2);
  });
});

it('sends only ids that can be real, and a provider only with mobile money', () => {
  // A real id is a whole number above 0, as a number or as text; everything else becomes null.
  expect(['7', 12.5, 0, true, 'abc', ''].map(recordId)).toEqual([7, null, null, null, null, null]);
  const input = {
    storeId: 3,
    saleItems: [],
    amountPaid: '5',
    paymentMethod: '03',
    amountPaidAt: '',
    clientSaleId: 'id',
    customerId: '7',
    mobileMoneyProviderId: 2,
  };
  const credit = buildSaleBody(createNewSale(), input);
  expect(credit).toMatchObject({ customerId: 7, saleType: 'physical' });
  // The input does hold a provider, but method 03 must not pass it on.
  expect(credit).not.toHaveProperty('mobileMoneyProviderId');
  expect(buildSaleBody(createNewSale(), { ...input, paymentMethod: '06' })).toMatchObject({
    mobileMoneyProviderId: 2,
  });
});
