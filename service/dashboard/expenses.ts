/*
 * Records, changes and deletes a store's expenses. Adding and changing share changesFrom, which
 * reads and checks the whole body before anything is stored. A single expense is reached through
 * expenseOf, which accepts only those of the store in the request. Amounts are kept as text with
 * two decimals, so code that sums or sorts them has to turn them into numbers.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal } from '../answers';
import { timeText } from '../clock';
import { idOf, numberOf, readBody, textOf } from '../input';
import type { Expense, Store, World } from '../records';

/** In the order in which they were recorded. */
export const expensesOf = (world: World, store: Store): Expense[] =>
  world.expenses.where((expense) => expense.storeId === store.storeId);

const expenseOf = (c: Context<Env>): Expense => {
  const expense = c.get('world').expenses.get(idOf(c.req.param('expenseId')));
  // Also true when there is no such expense, as its storeId is then undefined.
  if (expense?.storeId !== c.get('store').storeId) {
    throw new Refusal(404, 'This expense is no longer in the store.');
  }
  return expense;
};

const changesFrom = async (c: Context<Env>) => {
  const body = await readBody(c);
  // An unreadable amount becomes 0 and so fails the check below.
  const amount = numberOf(body.expenseAmount) ?? 0;
  // Problems are gathered first, so that one refusal can name them all.
  const errors: string[] = [];
  if (!textOf(body.expenseName)) errors.push('Give the expense a name.');
  if (!textOf(body.expenseDescription)) errors.push('Say what the expense is for.');
  if (amount <= 0) errors.push('The amount must be greater than 0.');
  if (errors.length > 0) throw new Refusal(422, 'Check the expense', { errors });
  // The creation time isn't among these, so a changed expense stays in the month it was recorded
  // in. An amount of 12.5 is stored as 12.50.
  return {
    expenseName: textOf(body.expenseName),
    expenseDescription: textOf(body.expenseDescription),
    expenseAmount: amount.toFixed(2),
    expenseUpdatedAt: timeText(),
  };
};

export const expenseRoutes = new Hono<Env>()
  .get('/store/:storeId/expenses', (c) =>
    done(c, { expenses: expensesOf(c.get('world'), c.get('store')) }),
  )
  .post('/store/:storeId/expenses/add', needs('expense.create'), async (c) => {
    const changes = await changesFrom(c);
    // The creation and update times start out equal, as both come from one reading of the clock.
    const expense = c.get('world').expenses.add((expenseId) => ({
      expenseId,
      storeId: c.get('store').storeId,
      ...changes,
      expenseCreatedAt: changes.expenseUpdatedAt,
    }));
    return done(c, { expense }, 'Expense recorded');
  })
  .put('/store/:storeId/expenses/update/:expenseId', needs('expense.update'), async (c) => {
    // The expense is looked up before the body is read and the assign comes last, so a refusal
    // from either leaves it as it was.
    const expense = Object.assign(expenseOf(c), await changesFrom(c));
    return done(c, { expense }, 'Expense changed');
  })
  .delete('/store/:storeId/expenses/delete/:expenseId', needs('expense.delete'), (c) => {
    c.get('world').expenses.remove(expenseOf(c).expenseId);
    return done(c, {}, 'Expense deleted');
  });
