import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { CustomerService } from '../../server/services/CustomerService';
import type { CustomerPayment, Store } from '../../state/records';
import { setWaitingDebts } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import {
  earlierPaymentNotice,
  keptPaymentNotice,
  type PaymentAnswer,
  paymentAnswerKind,
  sentPayments,
} from '../payment/paymentOutcome';
import { paymentReceipt, paymentReceiptText, receiptOwedBefore } from '../payment/paymentReceipt';
import { paymentReceiptTemplate } from '../payment/printedReceipt';
import { sendPayment } from '../payment/sendPayment';
import { usePaymentId } from '../payment/usePaymentId';

jest.mock('../../offline/sender', () => ({ runSync: () => new Promise(() => {}) }));

const payment = {
  customerPaymentId: 1,
  customerId: 12,
  code: 'PAY00001',
  amount: '140.00',
  methodLabel: 'Cash',
  createdAt: '2024-03-07 14:05:00',
  clientPaymentId: 'AB-1',
  allocations: [
    { saleId: 42, saleCode: 'SID00042', amount: 100 },
    { saleId: 43, saleCode: 'SID00043', amount: 40 },
  ],
  owedBefore: 200,
  owesAfter: 60,
} satisfies CustomerPayment;

const answer = (httpStatus: number, more: object = {}): PaymentAnswer => ({
  httpStatus,
  success: true,
  data: { payment: { ...payment, ...more } },
});

test.each([
  ['done', answer(201)],
  ['done', answer(200)],
  ['refused', { httpStatus: 422, success: false }],
  ['unknown', { httpStatus: 200, success: true, data: {} }],
  ['unknown', { ...answer(200), success: false }],
  ['unknown', answer(302)],
  ['unknown', answer(500)],
])('%s', (kind, given) => {
  expect(paymentAnswerKind(given)).toBe(kind);
});

test('sees that the answer is about a payment recorded earlier', () => {
  expect(earlierPaymentNotice(answer(200), 140, 'ZMW')).toBeNull();
  expect(earlierPaymentNotice(answer(201, { amount: 100 }), 140, 'ZMW')).toBeNull();
  expect(earlierPaymentNotice(answer(200, { amount: 100, code: ' ' }), 150, 'ZMW')).toBe(
    'A payment of ZMW 100.00 was already recorded earlier. Press Save to record ZMW 150.00 as a new payment.',
  );
  expect(earlierPaymentNotice(answer(200, { deletedAt: '2024-03-08' }), 140, 'ZMW')).toBe(
    'PAY00001 (ZMW 140.00) was recorded earlier and then deleted. Press Save to record this payment.',
  );
});

test('finds a payment whose answer was lost, unless it was deleted since', () => {
  expect(keptPaymentNotice([payment], ' ab-1 ', 'ZMW')).toBe(
    'PAY00001 (ZMW 140.00) was already recorded.',
  );
  expect(keptPaymentNotice([{ ...payment, deletedAt: 'now' }], 'ab-1', 'ZMW')).toBeNull();
});

describe('receipt', () => {
  const store = { storeName: 'Shop', storeCurrency: 'ZMW', storeTpin: '123' } as Store;
  const owing = {
    sales: [
      { saleId: 42, saleCreatedAt: '2024-03-05', owes: 100 },
      { saleId: 43, saleCreatedAt: '2024-03-06', owes: 100 },
    ],
  };
  const receipt = (replayed: boolean) =>
    paymentReceipt(payment, { customerName: '{{Ana' }, store, receiptOwedBefore(owing, replayed));

  it('is shared as text', () => {
    expect(paymentReceiptText(receipt(false))).toBe(`SHOP
TPIN NO: 123

PAYMENT RECEIVED
PAY00001
07 Mar 2024, 14:05

Customer: {{Ana
Amount: ZMW 140.00
Paid by: Cash

Paid off
SID00042 (05/03): 100.00
SID00043 (06/03), part: 40.00

Owed before: 200.00
Owes now: ZMW 60.00

Not a tax invoice
Thank you for your Support!`);
  });

  it('calls nothing a part payment when the payment was recorded earlier', () => {
    expect(receipt(true).paidOff).toEqual([
      { name: 'SID00042 (05/03)', part: false, value: '100.00' },
      { name: 'SID00043 (06/03)', part: false, value: '40.00' },
    ]);
  });

  it('is printed from a template in which no text can start a placeholder', () => {
    const template = paymentReceiptTemplate(receipt(false));
    expect(template).toMatch(/^\{"templateFormatVersion":1,"blocks":\[\{"type":"logo"/);
    expect(template).toContain(
      '{"type":"kv","label":"Customer","value":"{ {Ana","labelWidth":12,"overflow":"wrap"}',
    );
    expect(template).toContain('"label":"  Part paid","value":"40.00"');
  });
});

test('a payment that is found only after its screen was left is told of at the next visit', async () => {
  await sentPayments.sent(3, 12, 'ab-1');
  let answer = (_: object) => {};
  jest.spyOn(CustomerService, 'getPayments').mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  const reload = () => {};
  const visit = async () => {
    const screen = renderHook(() => usePaymentId(3, 12, 'ZMW', reload), {
      wrapper: ({ children }: { children: ReactNode }) => (
        <Provider store={store}>{children}</Provider>
      ),
    });
    await act(async () => {});
    return screen;
  };
  const found = () => act(async () => answer({ success: true, data: { payments: [payment] } }));

  const first = await visit();
  first.unmount();
  await found();
  const second = await visit();
  await found();
  expect(second.result.current.notice).toBe('PAY00001 (ZMW 140.00) was already recorded.');
});

test('a payment behind many unsent sales holds its id from the first press, and waits only so long', async () => {
  jest.useFakeTimers();
  const record = jest.spyOn(CustomerService, 'recordPayment').mockResolvedValue(answer(201));
  const debt = { storeId: 3, customerId: 13, cents: 2900, isInDoubt: false };
  store.dispatch(setWaitingDebts([debt]));
  const sending = sendPayment(3, 13, { amount: '10', method: '01', clientPaymentId: 'ab-2' });
  await jest.advanceTimersByTimeAsync(14_000);
  expect(record).not.toHaveBeenCalled();
  expect(sentPayments.opening(3, 13)).toEqual({ id: 'ab-2', kept: true });
  await jest.advanceTimersByTimeAsync(1_000);
  await sending;
  expect(record).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
