/*
 * Gives a store a month of running costs and a user two earlier chats. Dates are counted back from
 * the moment of the run, so the sample looks recent on whatever day it is built.
 */
import { daysAgo, HOUR, timeText } from '../clock';
import { startChat } from '../dashboard/chats';
import type { Store, User, World } from '../records';

/**
 * Oldest first, with the days back as the last value. Amounts are text with two decimals, and a
 * name may come twice, as 'Delivery' does.
 */
const EXPENSES: readonly (readonly [name: string, about: string, amount: string, days: number])[] =
  [
    ['Rent', 'Rent of the shop for the month', '3500.00', 27],
    ['Security', 'Night guard, half a month', '900.00', 21],
    ['Delivery', 'Truck from the wholesaler', '280.00', 17],
    ['Internet', 'Data bundle for the till', '150.00', 13],
    ['Cleaning', 'Soap, brooms and a helper', '95.50', 9],
    ['Repair', 'New lock for the back door', '220.00', 8],
    ['Electricity Bill', 'Prepaid units for lights and fridge', '450.00', 6],
    ['Carrier Bags', 'Two boxes of small bags', '120.00', 4],
    ['Delivery', 'Taxi with bread and milk', '60.00', 3],
    ['Water Bill', 'Water of last month', '135.75', 2],
    ['Airtime', 'Calls to suppliers', '50.00', 1],
    ['Lunch', 'For the two who unload the truck', '70.00', 0],
  ];

/**
 * Each expense is dated nine hours into its day. Before that hour, today's lunch would lie in the
 * future, so the earlier of that time and now is taken.
 */
export const addExpenses = (world: World, store: Store): void => {
  for (const [expenseName, expenseDescription, expenseAmount, days] of EXPENSES) {
    // Today's is made by now, however early it is.
    const madeAt = Math.min(Date.now(), daysAgo(days).getTime() + 9 * HOUR);
    const expenseCreatedAt = timeText(new Date(madeAt));
    world.expenses.add((expenseId) => ({
      expenseId,
      storeId: store.storeId,
      expenseName,
      expenseDescription,
      expenseAmount,
      expenseCreatedAt,
      expenseUpdatedAt: expenseCreatedAt,
    }));
  }
};

export const addChats = (world: World, store: Store, user: User): void => {
  startChat(world, store, user, 'Show me my best-selling products', daysAgo(3));
  // Counted from now and not from a day, so it is two hours old at any time of day.
  startChat(world, store, user, 'What runs low on stock?', new Date(Date.now() - 2 * HOUR));
};
