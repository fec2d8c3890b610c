/** @jest-environment node */

import {
  buildReturnItemsFromSale,
  withReturnedQuantity,
} from '../../src/sales/returns/returnLines';
import type { Sale as PhoneSale, SalesReturn, SalesReturnItem } from '../../src/state/records';
import { addPayment } from '../customers/customerDebts';
import type { Customer, Item, Sale, Store, User } from '../records';
import { profit, salesAndReturns } from '../sales/saleFigures';
import { recordSale } from '../sales/sales';
import { recordSalesReturn } from '../sales/salesReturns';
import { addCustomers } from '../samples/building';
import { createLivelyWorld } from '../samples/lively';

/**
 * One world serves all the tests here and is not reset, so sales and returns made by one test are
 * still there for the next.
 */
const world = createLivelyWorld();
const store = world.stores.get(1) as Store;
const maker = world.users.get(store.userId) as User;

/**
 * Returns the whole sale unless told otherwise; quantities go by the place of the line, and a line
 * without one returns 0.
 */
const giveBack = (sale: Sale, quantities = sale.saleItems.map((line) => line.itemQuantity)) =>
  recordSalesReturn(world, {
    store,
    sale,
    maker,
    makerName: 'Owner',
    lines: sale.saleItems.map((sold, place) => ({ sold, quantity: quantities[place] ?? 0 })),
    reason: 'refund',
    madeAt: '2026-01-01 10:00:00',
  });

/**
 * Skips sales that already have a return, because earlier tests leave theirs behind in the shared
 * world.
 */
const soldBy = (method: string): Sale =>
  world.sales.where(
    (row) =>
      row.storeId === 1 &&
      row.paymentMethod === method &&
      !world.salesReturns.find(({ saleId }) => saleId === row.saleId),
  )[0] as Sale;

// The columns are the title, the payment method, the amount taken off the debt, and the share of
// the total that leaves the drawer: 1 for all of it, 0 for none.
it.each([
  ['cash comes out of the drawer', '01', 0, 1],
  ['mobile money goes back its own way', '06', 0, 0],
])('%s', (_, method, onAccount, fromDrawer) => {
  const sale = soldBy(method);
  const made = giveBack(sale);
  expect(Number(made.salesReturnOnAccount)).toBe(onAccount);
  expect(Number(made.cashBack)).toBeCloseTo(sale.total);
  expect(Number(made.drawerCashBack)).toBeCloseTo(sale.total * fromDrawer);
});

it('lowers the debt before it gives money back', () => {
  const sale = soldBy('03');
  // Both amounts are copied before the return, since recording it changes this same sale object
  // and sets owes to 0.
  const { owes, total } = sale;
  const made = giveBack(sale);
  expect(Number(made.salesReturnOnAccount)).toBeCloseTo(owes);
  expect(Number(made.cashBack)).toBeCloseTo(total - owes);
  expect(sale.owes).toBe(0);
});

describe('a sale that comes back in parts', () => {
  const item = world.items.where((row) => row.storeId === store.storeId)[0] as Item;

  interface Sold {
    lines: [quantity: number, price: number, discount: number][];
    method: string;
    paid: number;
    /** Payments after the sale. */
    later?: [amount: number, method: string][];
  }
  /** What comes back of each line, and what of its worth comes off the debt, is given back, and in cash. */
  type Part = [quantities: number[], onAccount: string, cashBack: string, fromDrawer: string];

  // Records the sale and then the later payments, which name only the customer and not the sale
  // they are for.
  const sell = ({ lines, method, paid, later = [] }: Sold): Sale => {
    const [customer] = addCustomers(world, store, ['Mary Zulu']) as [Customer];
    const sale = recordSale(world, {
      store,
      customer,
      method,
      paid,
      lines: lines.map(([quantity, price, discount]) => {
        return { item, quantity, price, discount, taxCode: 'A', taxRate: 0.16 };
      }),
      seller: maker,
      sellerName: 'Owner',
      provider: null,
      soldAt: '2026-01-01 09:00:00',
      clientId: null,
      madeOffline: false,
      shiftId: null,
    });
    for (const [amount, paidBy] of later) {
      addPayment(world, customer, {
        amount,
        method: paidBy,
        providerName: null,
        note: null,
        createdAt: '2026-01-01 09:30:00',
        receivedByName: 'Owner',
        clientPaymentId: null,
        shiftId: null,
      });
    }
    return sale;
  };

  // Worth 3 × 10 − 1 = 29, which three equal parts cannot share in whole cents: 9.67 + 9.67 +
  // 9.66.
  const threeForLess: Sold = { lines: [[3, 10, 1]], method: '01', paid: 50 };
  // The second line is worth 2 × 3 = 6 with 10 taken off, and it has to count as 0, not as −4;
  // only the first line's 10 comes back.
  const oneForNothing: Sold = {
    lines: [
      [1, 10, 0],
      [2, 3, 10],
    ],
    method: '01',
    paid: 10,
  };
  // A sale of 2 × 50 = 100, of which any part not paid at once is owed until a later payment.
  const two = (method: string, paid: number, later: Sold['later'] = []): Sold => {
    return { lines: [[2, 50, 0]], method, paid, later };
  };

  // The parts of a row are returned one after another from the same sale, so each depends on those
  // before it. With 30 paid in cash and 70 by phone, the first 50 uses up the 30 from the drawer
  // and the second takes none. With 30 paid and 70 owed, the first 50 only lowers the debt; the
  // second clears the last 20 and gives back 30.
  it.each<[string, Sold, ...Part[]]>([
    [
      'a discount that does not divide',
      threeForLess,
      [[1], '0.00', '9.67', '9.67'],
      [[1], '0.00', '9.67', '9.67'],
      [[1], '0.00', '9.66', '9.66'],
    ],
    [
      'a line that its discount made free',
      oneForNothing,
      [[0, 1], '0.00', '0.00', '0.00'],
      [[1, 1], '0.00', '10.00', '10.00'],
    ],
    ['credit paid off in cash', two('02', 0, [[100, '01']]), [[2], '0.00', '100.00', '100.00']],
    [
      'partly cash, partly by phone',
      two('03', 30, [[70, '06']]),
      [[1], '0.00', '50.00', '30.00'],
      [[1], '0.00', '50.00', '0.00'],
    ],
    [
      'still owed in part',
      two('03', 30),
      [[1], '50.00', '0.00', '0.00'],
      [[1], '20.00', '30.00', '30.00'],
    ],
  ])('gives back what was paid: %s', (_, sold, ...parts) => {
    const earned = () => profit(world, salesAndReturns(world, store));
    const before = earned();
    const sale = sell(sold);
    for (const [quantities, salesReturnOnAccount, cashBack, drawerCashBack] of parts) {
      expect(giveBack(sale, quantities)).toMatchObject({
        salesReturnOnAccount,
        cashBack,
        drawerCashBack,
      });
    }
    // The parts of each row add up to the whole sale, so selling and returning together must leave
    // the profit where it was.
    expect(earned()).toBeCloseTo(before);
  });

  // Each line is quantity, price and discount, followed by the quantities returned in turn. In the
  // first, 1.5 of 2 carries 0.375 of the 0.50 discount, so the return is worth 5.625 and the
  // rounding of half a cent decides. In the third, 28 splits into 9.33, 9.33 and 9.34.
  it.each<[string, Sold['lines'][number], number[]]>([
    ['half a cent in a share of the discount', [2, 4, 0.5], [1.5, 0.5]],
    ['a last part worth a cent less', [3, 10, 1], [1, 1, 1]],
    ['a last part worth a cent more', [3, 10, 2], [1, 1, 1]],
    ['a sale that was rounded down', [1.5, 1.15, 0], [1.5]],
  ])('gives what the phone shows: %s', (_, line, parts) => {
    const sale = sell({ lines: [line], method: '01', paid: 50 });
    const phoneSale = sale as unknown as PhoneSale;
    const earlier: SalesReturn[] = [];
    for (const quantity of parts) {
      const [whole] = buildReturnItemsFromSale(phoneSale, earlier) as [SalesReturnItem];
      // The phone's amount is worked out before the service records the return, because phoneSale
      // is the same object as sale and not a copy.
      const { itemTotal } = withReturnedQuantity(phoneSale, whole, quantity, earlier);
      const made = giveBack(sale, [quantity]);
      expect(made.cashBack).toBe(itemTotal.toFixed(2));
      // The phone needs the earlier returns to know how much of the line is left and which part is
      // the last.
      earlier.push(made as unknown as SalesReturn);
    }
  });
});
