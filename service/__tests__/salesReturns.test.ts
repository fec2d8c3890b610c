/** @jest-environment node */
import type { Sale, SalesReturn, Store, User } from '../records';
import { recordSalesReturn } from '../sales/salesReturns';
import { createLivelyWorld } from '../samples/lively';

const world = createLivelyWorld();
const store = world.stores.get(1) as Store;
const maker = world.users.get(store.userId) as User;

const giveBack = (sale: Sale): SalesReturn =>
  recordSalesReturn(world, {
    store,
    sale,
    maker,
    makerName: 'Owner',
    lines: sale.saleItems.map((sold) => ({ sold, quantity: sold.itemQuantity })),
    reason: 'refund',
    madeAt: '2026-01-01 10:00:00',
  });

const soldBy = (method: string): Sale =>
  world.sales.where(
    (row) =>
      row.storeId === 1 &&
      row.paymentMethod === method &&
      !world.salesReturns.find(({ saleId }) => saleId === row.saleId),
  )[0] as Sale;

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
  const { owes, total } = sale;
  const made = giveBack(sale);
  expect(Number(made.salesReturnOnAccount)).toBeCloseTo(owes);
  expect(Number(made.cashBack)).toBeCloseTo(total - owes);
  expect(sale.owes).toBe(0);
});
