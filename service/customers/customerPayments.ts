/*
 * Serves a customer's payments and opening balance: listing, previewing, recording and deleting
 * payments, and setting the balance. The handlers find the customer, turn the body into plain
 * values and leave the sums to the debt functions. A failed check throws a Refusal, so the steps
 * after it don't run. Listing also works for the default customer, while the other routes go
 * through editable, which refuses it.
 */
import { type Context, Hono } from 'hono';
import { needs, ownerOnly } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { dayText, timeText } from '../clock';
import { idOf, numberOf, readBody, textOf, textOrNull } from '../input';
import { moneyText, toCents } from '../money';
import { PROVIDERS } from '../providers';
import type { CustomerPayment, World } from '../records';
import { shiftForSale } from '../shifts/shifts';
import {
  addPayment,
  allocate,
  deletePayment,
  owedBy,
  refuseWrongPayment,
  setOpeningBalance,
  statsOf,
} from './customerDebts';
import { customerAnswer, editable, namedCustomer } from './customers';

const METHODS: Record<string, string> = {
  '01': 'Cash',
  '06': 'Mobile Money',
  '07': 'Other',
  '08': 'Bank Transfer',
};

/**
 * A null saleId stands for the opening balance. Sale 42 gets the code SID00042, and an id of more
 * than five digits is kept whole.
 */
const allocationAnswers = (allocations: CustomerPayment['allocations']) =>
  allocations.map(({ saleId, amount }) =>
    saleId === null
      ? { openingBalance: true, amount: moneyText(amount) }
      : {
          openingBalance: false,
          saleId,
          saleCode: `SID${String(saleId).padStart(5, '0')}`,
          amount: moneyText(amount),
        },
  );

/**
 * The spread comes first, so that the texts for amount and allocations replace the raw values.
 * owesAfter uses the figures stored with the payment: 80 owed before and 30 paid stays 50,
 * whatever is paid later.
 */
const paymentAnswer = (payment: CustomerPayment) => {
  const { method, providerName, owedBefore, storeId, shiftId, ...fields } = payment;
  return {
    ...fields,
    code: `PAY${String(payment.customerPaymentId).padStart(5, '0')}`,
    amount: moneyText(payment.amount),
    methodLabel: [METHODS[method], providerName].filter(Boolean).join(' · '),
    allocations: allocationAnswers(payment.allocations),
    owedBefore: moneyText(owedBefore),
    owesAfter: moneyText(owedBefore - payment.amount),
  };
};

/**
 * An amount that can't be read becomes 0, which refuseWrongPayment turns down.
 */
const amountFrom = (value: unknown): number => toCents(numberOf(value) ?? 0);

/**
 * Searches the customer's own payments only, so the same id sent for another customer is no match.
 */
const sentBefore = (world: World, customerId: number, clientId: string) =>
  clientId === ''
    ? undefined
    : world.customerPayments.find(
        (row) => row.customerId === customerId && row.clientPaymentId === clientId,
      );

const recordPayment = async (c: Context<Env>) => {
  // The only wait in this handler. From the lookup to the add everything runs in one go, so two
  // copies of one request can't both find nothing and record the payment twice.
  const body = await readBody(c);
  const world = c.get('world');
  const customer = editable(c);
  const clientId = textOf(body.clientPaymentId).toLowerCase();
  // The debt is worked out when this is called, so a new payment is already taken off it.
  const answer = (payment: CustomerPayment) =>
    done(
      c,
      {
        payment: paymentAnswer(payment),
        customer: customerAnswer(customer, owedBy(world, customer)),
      },
      'Payment recorded',
    );
  // 200: this id was recorded before. A new payment is answered with 201.
  const before = sentBefore(world, customer.customerId, clientId);
  // A repeat leaves before the checks below, which might refuse it now that the debt is lower.
  if (before) return answer(before);

  const method = textOf(body.method);
  refuseUnless(METHODS[method], 422, 'Choose how the customer paid.');
  // An unknown provider isn't refused: its name is stored as null and left out of the method's
  // label.
  const providerId = idOf(body.mobileMoneyProviderId);
  const createdAt = timeText();
  const payment = addPayment(world, customer, {
    amount: amountFrom(body.amount),
    method,
    providerName:
      PROVIDERS.find((row) => row.mobileMoneyProviderId === providerId)?.providerName ?? null,
    note: textOrNull(body.note),
    createdAt,
    receivedByName: c.get('member').name,
    clientPaymentId: clientId || null,
    shiftId: shiftForSale(world, c.get('store'), c.get('user'), null)?.shiftId ?? null,
  });
  c.status(201);
  return answer(payment);
};

const PAYMENTS = '/store/:storeId/customers/:customerId{\\d+}/payments';

export const customerPaymentRoutes = new Hono<Env>()
  .get(PAYMENTS, (c) => {
    const { customerId } = namedCustomer(c);
    // Deleted payments stay in the records, so they have to be left out here.
    const payments = c
      .get('world')
      .customerPayments.where((row) => row.customerId === customerId && !row.deletedAt)
      .reverse();
    return done(c, { payments: payments.map(paymentAnswer) });
  })
  .post(`${PAYMENTS}/preview`, needs('customer.recordPayment'), async (c) => {
    const world = c.get('world');
    const customer = editable(c);
    const amount = amountFrom((await readBody(c)).amount);
    // The same check as in recording, but nothing is stored. The split shown is the one a payment
    // would get if the debts stay as they are.
    refuseWrongPayment(world, customer, amount);
    return done(c, {
      allocations: allocationAnswers(allocate(world, customer, amount)),
      owesAfter: moneyText(owedBy(world, customer) - amount),
    });
  })
  .post(PAYMENTS, needs('customer.recordPayment'), recordPayment)
  .delete(`${PAYMENTS}/:paymentId`, ownerOnly, (c) => {
    const world = c.get('world');
    const customer = editable(c);
    const payment = world.customerPayments.get(idOf(c.req.param('paymentId')));
    // A missing payment gives undefined here and is refused as well. The deletedAt check keeps a
    // second request from raising the debts again.
    if (payment?.customerId !== customer.customerId || payment.deletedAt) {
      throw new Refusal(404, 'This payment is gone.');
    }
    deletePayment(world, customer, payment);
    return done(c, { customer: { owes: moneyText(owedBy(world, customer)) } }, 'Payment deleted');
  })
  .put('/store/:storeId/customers/:customerId{\\d+}/opening-balance', ownerOnly, async (c) => {
    const customer = editable(c);
    const body = await readBody(c);
    // Zero is a valid balance, so an unreadable amount becomes -1 and fails the check below
    // instead of passing as 0.
    const amount = numberOf(body.amount) ?? -1;
    const asAt = textOf(body.asAt);
    refuseUnless(amount >= 0, 422, 'Enter what they owed (0 or more).');
    // In this fixed shape texts sort as days do: 2024-03-09 comes before 2024-03-10 in a plain
    // comparison.
    refuseUnless(
      /^\d{4}-\d\d-\d\d$/.test(asAt) && asAt <= dayText(new Date()),
      422,
      'Pick a day up to today.',
    );
    setOpeningBalance(customer, toCents(amount), asAt);
    return done(c, { stats: statsOf(c.get('world'), customer) }, 'Opening balance saved');
  });
