/*
 * Records cash that is put into the drawer of an open shift or taken out of it by hand, and
 * deletes such entries. Both routes find the shift first, then check the rights for the direction
 * of the cash, and answer with the shift's figures worked out anew. Entries live inside the shift
 * itself, while a shop expense also gets a row among the store's expenses, tied to the entry by
 * expenseId.
 */
import { type Context, Hono } from 'hono';
import { may, refuseWithoutRight } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { idOf, numberOf, readBody, textOf } from '../input';
import { moneyText, toCents } from '../money';
import type { Shift, World } from '../records';
import { DRAWER_REASONS, expectedCash, SHIFT_CLOSED, shiftAnswer, visibleShift } from './shifts';

const MAX_AMOUNT = 99_999_999.99;

/**
 * Visibility is checked before the status, so a shift the caller may not see answers 404, not that
 * it is closed.
 */
const openShift = (c: Context<Env>): Shift => {
  const shift = visibleShift(c);
  refuseUnless(shift.shiftStatus === 'open', 422, SHIFT_CLOSED);
  return shift;
};

/** Cash in is for whoever runs the shift, or manages it; cash out is a right of its own. */
const refuseUnlessMayUse = (c: Context<Env>, shift: Shift, type: 'in' | 'out'): void => {
  // visibleShift lets someone else's shift through only with shift.manage, so !isOwn means a
  // manager here. That is enough for cash in, while cash out needs shift.payOut on any shift.
  const isOwn = shift.userId === c.get('user').id;
  const right = type === 'out' ? 'shift.payOut' : 'shift.open';
  refuseWithoutRight(may(c.get('member'), right) || (type === 'in' && !isOwn));
};

/**
 * Ids are counted over the entries of all shifts, not per shift. With 7 as the highest the next is
 * 8; the 0 makes the first one 1.
 */
const nextId = (world: World): number =>
  1 +
  Math.max(
    0,
    ...world.shifts
      .where(() => true)
      .flatMap((shift) => shift.drawerTransactions.map((row) => row.drawerTransactionId)),
  );

/** A shop expense paid from the drawer is one of the store's expenses. */
const bookExpense = (c: Context<Env>, amount: number, note: string): number => {
  const now = timeText();
  return c.get('world').expenses.add((expenseId) => ({
    expenseId,
    storeId: c.get('store').storeId,
    expenseName: note,
    expenseDescription: 'Paid from the drawer',
    expenseAmount: moneyText(amount),
    expenseCreatedAt: now,
    expenseUpdatedAt: now,
  })).expenseId;
};

/** Cash that goes into the drawer of an open shift, or out of it, other than by selling. */
export const drawerRoutes = new Hono<Env>()
  .post('/store/:storeId/shifts/:shiftId/drawer', async (c) => {
    const world = c.get('world');
    const body = await readBody(c);
    // Looked up after the body has arrived: nothing awaits from here to the push, so the status
    // and the cash checked below still hold then.
    const shift = openShift(c);
    const type = body.type === 'out' ? 'out' : 'in';
    refuseUnlessMayUse(c, shift, type);
    const amount = numberOf(body.amount) ?? 0;
    const reason = textOf(body.reason);
    const note = textOf(body.note);
    refuseUnless(amount > 0 && amount <= MAX_AMOUNT, 422, 'Enter an amount more than 0.');
    refuseUnless(DRAWER_REASONS[reason]?.types.includes(type), 422, 'Choose a reason.');
    refuseUnless(note && note.length <= 255, 422, 'Enter a note.');
    // The whole drawer may be emptied: with 500 expected, 500 passes and 501 is refused.
    refuseUnless(
      type === 'in' || amount <= expectedCash(world, shift),
      422,
      "The amount can't be more than the cash in the drawer.",
    );
    // bookExpense runs while this row is built, after all the checks, so a refused entry leaves no
    // expense behind.
    shift.drawerTransactions.push({
      drawerTransactionId: nextId(world),
      drawerTransactionType: type,
      drawerTransactionReason: reason,
      drawerTransactionAmount: toCents(amount),
      drawerTransactionNote: note,
      drawerTransactionCreatedAt: timeText(),
      recordedByName: c.get('member').name,
      userId: c.get('user').id,
      expenseId: reason === 'shop_expense' ? bookExpense(c, amount, note) : null,
    });
    return done(c, { shift: shiftAnswer(world, shift) }, 'Saved');
  })
  .delete('/store/:storeId/shifts/:shiftId/drawer/:transactionId', (c) => {
    const shift = openShift(c);
    const id = idOf(c.req.param('transactionId'));
    const row = shift.drawerTransactions.find((other) => other.drawerTransactionId === id);
    if (!row) throw new Refusal(404, 'This entry is gone already.');
    // The stored direction counts, so deleting a cash-out entry needs shift.payOut too.
    refuseUnlessMayUse(c, shift, row.drawerTransactionType);
    refuseWithoutRight(row.userId === c.get('user').id || may(c.get('member'), 'shift.manage'));
    // Without this the store would keep an expense whose entry is gone.
    if (row.expenseId !== null) c.get('world').expenses.remove(row.expenseId);
    shift.drawerTransactions = shift.drawerTransactions.filter((other) => other !== row);
    return done(c, { shift: shiftAnswer(c.get('world'), shift) }, 'Deleted');
  });
