import type { CustomerForm } from '../../server/services/payloads';
import type { Customer, CustomerStats, Sale } from '../../state/records';
import { checkFields } from '../../ui';
import { openingBalanceLabel, openingBalanceValue } from '../detail/openingBalance';
import { owingHint } from '../detail/owingHint';
import { searchCustomers } from '../findCustomer';
import { customerFormChecks } from '../form/customerForm';
import { owesLine, totalOwed } from '../owing';
import { allocationLines } from '../payment/paidOff';
import { amountForApi, paymentAmountProblem } from '../payment/paymentAmount';
import { returnSplit, returnSplitText, saleCanOwe } from '../returnSplit';

const customer = (owes: unknown, more: object = {}) =>
  ({ customerId: 1, customerName: 'Ana', owes, ...more }) as Customer;

test('adds up and tells what customers owe', () => {
  expect(totalOwed([customer(10), customer(-4), customer('2.50'), customer(' ')])).toBe(12.5);
  expect(owesLine(customer('1250.5'), 'ZMW')).toBe('Owes ZMW 1,250.50');
  expect(owesLine(customer('0.004'), 'ZMW')).toBeNull();
  expect(owesLine(customer(5, { customerIsDefault: 1 }), 'ZMW')).toBeNull();
});

test.each([
  ['+260966101001', ['0966 101 001', '+260966101001']],
  ['00260 966 101 001', ['0966 101 001', '+260966101001']],
  ['0966101001 ', ['0966 101 001', '+260966101001']],
  ['0966 1', ['0966 101 001', '+260966101001']],
  ['Juma 0712', ['+255 712 345 678']],
  ['tembo agnes', ['0966 101 001']],
  ['12', ['+255 712 345 678']],
  ['99', []],
])('finds customers by "%s"', (typed, phones) => {
  const book = [
    { customerName: 'Agnes Tembo', customerPhone: '0966 101 001' },
    { customerName: 'Tembo', customerPhone: '+260966101001' },
    { customerName: 'Juma', customerPhone: '+255 712 345 678' },
    { customerName: 'Nobody', customerPhone: null },
  ] as Customer[];
  expect(searchCustomers(book, typed).map(({ customerPhone }) => customerPhone)).toEqual(phones);
});

test('finds a customer by the number that they are shown with', () => {
  const found = (typed: string) => searchCustomers([customer(0, { customerId: 4 })], typed).length;
  expect([found('00004'), found('0000')]).toEqual([1, 0]);
});

test.each([
  [0, 50, 'Enter an amount more than 0.'],
  [50.004, 50, null],
  [50.01, 50, "That's more than Ana owes (ZMW 50.00)."],
  [999, null, null],
])('checks a payment of %s against a debt of %s', (amount, owed, problem) => {
  expect(paymentAmountProblem(amount, owed, 'Ana', 'ZMW')).toBe(problem);
});

test('writes amounts for the service with two decimals', () => {
  expect([1250.5, '', '7', 1.005].map(amountForApi)).toEqual(['1250.50', '0.00', '7.00', '1.00']);
});

test('tells which debts a payment clears and which it only lowers', () => {
  const sales = [
    { saleId: 42, saleCreatedAt: '2024-03-05 10:00:00', owes: '40.00' },
    { saleId: 43, saleCreatedAt: 'soon', owes: 100 },
  ];
  const allocations = [
    { openingBalance: true, amount: 10 },
    { saleId: '42', saleCode: 'SID00042', amount: 40 },
    { saleId: 43, saleCode: 'SID00043', amount: '25' },
    { saleId: 99, saleCode: 'SID00099', amount: 1 },
  ];
  expect(allocationLines(allocations, { openingBalanceOwes: 30, sales })).toEqual([
    { label: 'Part of the opening balance', value: '10.00 of 30.00' },
    { label: 'Pays off SID00042 (05/03)', value: '40.00' },
    { label: 'Part of SID00043', value: '25.00 of 100.00' },
    { label: 'SID00099', value: '1.00' },
  ]);
  expect(allocationLines(allocations.slice(0, 1), { sales: [] })).toEqual([
    { label: 'Opening balance', value: '10.00' },
  ]);
});

test.each<[CustomerStats, string]>([
  [{ owingSales: 0, owes: 0 }, 'Nothing owed'],
  [{ owes: '5' }, 'From the opening balance'],
  [{ owingSales: 1, oldestOwingAt: '2024-03-07' }, '1 sale not fully paid · oldest today'],
  [
    { owingSales: '3', oldestOwingAt: '2024-03-05 23:59' },
    '3 sales not fully paid · oldest 2 days',
  ],
  [{ owingSales: 2, oldestOwingAt: '2024-04-01' }, '2 sales not fully paid · oldest today'],
  [{ owingSales: 2 }, '2 sales not fully paid'],
])('hints at how a debt came about: %j', (stats, hint) => {
  expect(owingHint(stats, new Date(2024, 2, 7, 0, 5))).toBe(hint);
});

test('tells the opening balance and what is left of it', () => {
  expect(openingBalanceLabel('2024-03-05T10:00:00Z')).toBe('Opening balance (as at 05/03/2024)');
  expect(openingBalanceLabel(null)).toBe('Opening balance');
  expect(openingBalanceValue({ openingBalance: 200, openingBalanceOwes: '50' }, 'ZMW')).toBe(
    'ZMW 200.00 · ZMW 50.00 still owed',
  );
});

test('checks each text of the customer form on its own', () => {
  const problemsOf = (form: CustomerForm) =>
    Object.fromEntries(
      Object.entries(checkFields(form, customerFormChecks).errors).filter(([, text]) => text),
    );
  const form = {
    customerName: ' ',
    customerPhone: '1'.repeat(31),
    customerEmail: ' a@b.c ',
    customerTpin: '',
    customerAddress: 'x'.repeat(255),
  };
  expect(problemsOf(form)).toEqual({
    customerName: 'Customer name is required',
    customerPhone: 'Phone can be at most 30 characters',
  });
  const emoji = { ...form, customerName: `${'a'.repeat(149)}🙂`, customerPhone: '' };
  expect(problemsOf({ ...emoji, customerEmail: 'a@b' })).toEqual({
    customerName: 'Customer name can be at most 150 characters',
    customerEmail: 'Email is not valid',
  });
});

test.each([
  [{}, null],
  [{ salesReturnOnAccount: 25, cashBack: 0 }, 'No cash back: lowers what Ana owes.'],
  [{ cashBack: 50 }, 'Give back ZMW 50.00 in cash.'],
  [
    { cashBack: 50, drawerCashBack: 0 },
    'Give back ZMW 50.00 the way it was paid (not from the drawer).',
  ],
  [{ cashBack: 50, drawerCashBack: 80 }, 'Give back ZMW 50.00 in cash.'],
  [
    { cashBack: 9, salesReturn: { cashBack: 50, drawerCashBack: 20, salesReturnOnAccount: 40 } },
    'Give back ZMW 20.00 in cash and ZMW 30.00 the way it was paid; ZMW 40.00 comes off what Ana owes.',
  ],
])('words how a return is settled: %j', (data, text) => {
  expect(returnSplitText(returnSplit(data), 'Ana', 'ZMW')).toBe(text);
});

test('knows which sales can carry a debt', () => {
  const sale = (more: object) =>
    saleCanOwe({ paymentMethod: '02', customer: { customerId: 4 }, ...more } as Sale);
  expect([sale({}), sale({ owes: 0, paymentMethod: '01' })]).toEqual([true, true]);
  expect([
    sale({ owes: null }),
    sale({ paymentMethod: '01' }),
    sale({ customer: { customerId: 4, customerIsDefault: 1 } }),
  ]).toEqual([false, false, false]);
});
