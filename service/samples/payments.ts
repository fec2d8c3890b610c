/*
 * Lets customers pay back part of their debts in two rounds, six and two days ago, each worked out
 * from what is owed at that point.
 */
import { ownName } from '../access';
import { daysAgo, dayText } from '../clock';
import { addPayment, owedBy, setOpeningBalance } from '../customers/customerDebts';
import { PROVIDERS } from '../providers';
import type { Customer, User, World } from '../records';

/** The first customer brought an old debt along, and everyone who owes has paid some of it back. */
export const addPayments = (world: World, customers: Customer[], receiver: User): void => {
  const [first] = customers;
  if (first) setOpeningBalance(first, 350, dayText(daysAgo(45)));
  customers.forEach((customer, place) => {
    for (const back of [6, 2]) {
      // About a third, rounded down to tens: 350 owed gives floor(11.67) × 10 = 110. Below 30 it
      // comes to 0 and the round is skipped.
      const amount = Math.floor(owedBy(world, customer) / 30) * 10;
      if (amount <= 0) continue;
      // The customer's place picks the provider in turn and the hour, from 10:20 for the first to
      // 19:20 for the tenth.
      addPayment(world, customer, {
        amount,
        method: back === 6 ? '01' : '06',
        providerName:
          back === 6 ? null : (PROVIDERS[place % PROVIDERS.length]?.providerName ?? null),
        note: back === 6 ? 'Paid at the counter' : null,
        createdAt: `${dayText(daysAgo(back))} 1${place % 10}:20:00`,
        receivedByName: ownName(receiver),
        clientPaymentId: null,
        shiftId: null,
      });
    }
  });
};
