/*
 * Pins down the rounding of money, which differs between kinds of record, and the line totals
 * built on it. Swapping one rounding function for another would move some amounts by a cent.
 */
import {
  computeSaleItemTotals,
  nearestDecimal,
  purchaseLineAmounts,
  roundPurchaseAmount,
  roundShiftCash,
  roundToHundredths,
  supplierReturnLineTotal,
  totalAtPrice,
} from '../money';

// Binary fractions make the difference: 1.15 * 1.5 is stored slightly below 1.725, so the sale's
// rounding gives 1.72 and the others 1.73. In the last row toEqual tells -0 from 0, so a result of
// -0 would fail.
test.each([
  // amount, sale, cents, shift, purchase
  [1.15 * 1.5, 1.72, 1.73, 1.73, 1.73],
  [0.35 * 0.5, 0.17, 0.18, 0.18, 0.18],
  [2.01 * 0.5, 1, 1, 1.01, 1.01],
  [1.005, 1, 1, 1.01, 1.01],
  [0.125, 0.13, 0.13, 0.13, 0.13],
  [-0.005, -0.01, 0, 0, 0],
])(
  '%d is rounded by each kind of record in its own way',
  (amount, sale, cents, shift, purchase) => {
    expect({
      sale: nearestDecimal(amount, 2),
      cents: roundToHundredths(amount),
      shift: roundShiftCash(amount),
      purchase: roundPurchaseAmount(amount),
    }).toEqual({ sale, cents, shift, purchase });
  },
);

test('a sale line holds its tax and never goes below zero', () => {
  // The tax is contained in the total: 10 × 3 − 5 = 25, and 25 × 0.16 / 1.16 = 3.45.
  expect(computeSaleItemTotals(10, 3, 5, 0.16)).toEqual({ itemTotal: 25, itemTaxAmount: 3.45 });
  expect(computeSaleItemTotals(10, 3, 40, 0.16)).toEqual({ itemTotal: 0, itemTaxAmount: 0 });
  expect(computeSaleItemTotals(0.1, 3, 0, 0).itemTotal).toBe(0.3);
});

test('a purchase line takes its discount per unit', () => {
  // 100 − 3 × 5 = 85 for the line, and 85 / 3 = 28.33 for one unit. Below, a quantity of 0 gives a
  // price of 0 where a division would not.
  expect(purchaseLineAmounts(100, 5, 3)).toEqual({ itemTotal: 85, itemPrice: 28.33 });
  expect(purchaseLineAmounts(undefined, 5, '3')).toEqual({ itemTotal: 0, itemPrice: 0 });
  expect(purchaseLineAmounts(10, 0, 0)).toEqual({ itemTotal: 10, itemPrice: 0 });
  expect(totalAtPrice('12.50', 3)).toBe(37.5);
  expect(totalAtPrice('?', 3)).toBe(0);
});

test('nothing going back to a supplier is worth nothing', () => {
  // 2.01 × 0.5 comes to 1 here, while roundShiftCash makes 1.01 of the same product.
  expect(supplierReturnLineTotal(2.01, 0.5)).toBe(1);
  expect(supplierReturnLineTotal(9, 0)).toBe(0);
});
