/*
 * Answers a chat question with Markdown text made from the store's records, with no language model
 * behind it. replyTo tests the question against the patterns in order and runs the reply of the
 * first match, so a question about both stock and costs gets the stock answer. The sales reply
 * also serves when no pattern matches. The figures are worked out anew for each question.
 */
import { daysAgo, dayText } from '../clock';
import { itemsOf, soldQuantities } from '../items/items';
import { runsLow } from '../items/stock';
import { moneyText, quantityText, sum } from '../money';
import type { Sale, Store, World } from '../records';
import { amount, profit, salesAndReturns } from '../sales/saleFigures';
import { salesOf } from '../sales/saleRecords';
import { expensesOf } from './expenses';

type Reply = (world: World, store: Store) => string;

const MOST_LINES = 5;

/**
 * Keeps the first five lines, so replies that rank their lines have to sort them before this.
 */
const list = (lines: string[], nothing: string): string =>
  lines.length > 0 ? lines.slice(0, MOST_LINES).join('\n') : nothing;

/**
 * Today counts as one of the days: 6 gives today and the six days before it. A time such as
 * 2024-05-03 09:15 sorts after the bare day 2024-05-03, so the whole first day is in.
 */
const since = (sales: Sale[], days: number) =>
  sales.filter((sale) => sale.saleCreatedAt >= dayText(daysAgo(days)));

const bestSellers: Reply = (world, store) => {
  // Pairs of item id and quantity, spread into an array of their own so that they can be sorted,
  // the largest quantity first.
  const sold = [...soldQuantities(world, store)].sort((a, b) => b[1] - a[1]);
  const lines = sold.map(([id, quantity], place) => {
    const item = world.items.get(id);
    return `${place + 1}. **${item?.businessItemName}**: ${quantityText(quantity)} sold`;
  });
  return `## Your best sellers\n\n${list(lines, 'Nothing has been sold yet.')}\n\n> Keep these in stock first: they bring people in.`;
};

const lowStock: Reply = (world, store) => {
  const lines = itemsOf(world, store)
    .filter((item) => runsLow(item))
    .map(
      (item) =>
        `- **${item.businessItemName}**: ${item.stockLevel} left, reorder at ${item.businessItemStockLevelWarningQty}`,
    );
  return `## Running low\n\n${list(lines, 'Nothing runs low. Well kept!')}`;
};

const costs: Reply = (world, store) => {
  // Year and month, as in 2024-05, to be matched with the start of the creation times.
  const month = dayText(new Date()).slice(0, 7);
  // Amounts are stored as text, and as text 90.00 would sort above 100.00, so they are compared as
  // numbers.
  const expenses = expensesOf(world, store)
    .filter((expense) => expense.expenseCreatedAt.startsWith(month))
    .sort((a, b) => Number(b.expenseAmount) - Number(a.expenseAmount));
  const lines = expenses.map(
    ({ expenseName, expenseAmount }) => `- ${expenseName}: ${store.storeCurrency} ${expenseAmount}`,
  );
  // Adds up all of the month's expenses, not just the five that are listed.
  const total = moneyText(sum(expenses, ({ expenseAmount }) => Number(expenseAmount)));
  return `You spent **${store.storeCurrency} ${total}** this month.\n\n${list(lines, 'No expenses are recorded yet.')}\n\nLook at the largest one first.`;
};

const sales: Reply = (world, store) => {
  const money = (value: number) => `${store.storeCurrency} ${moneyText(value)}`;
  const all = salesOf(world, store);
  const [today, week] = [since(all, 0), since(all, 6)];
  // Profit is worked out from sales and returns together, while the other figures use the sales
  // alone.
  const earned = profit(world, since(salesAndReturns(world, store), 6));
  return [
    '### How sales go',
    `- Today: **${money(amount(today))}** from ${today.length} sales`,
    `- Last 7 days: **${money(amount(week))}**, profit ${money(earned)}`,
    '',
    'Ask me about your *best sellers* or what runs *low on stock*.',
  ].join('\n');
};

/** The first row whose words the question holds answers it. */
const REPLIES: readonly (readonly [RegExp, Reply])[] = [
  [/best|top|popular/i, bestSellers],
  [/stock|inventory|reorder/i, lowStock],
  [/cost|expense|spen[dt]/i, costs],
  [/./s, sales],
];

/** A plain script in the assistant's place: it answers from the store's figures. */
export const replyTo = (world: World, store: Store, question: string): string =>
  (REPLIES.find(([words]) => words.test(question))?.[1] ?? sales)(world, store);
