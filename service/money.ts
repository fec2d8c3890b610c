/** Two decimals, nearest to the exact stored number: what a sale line is rounded by. */
export const toCents = (value: number): number => Number(value.toFixed(2));

/** Halves up, on the number as it reads: what a purchase is rounded by, so that 22.22 / 4 is 5.56. */
export const toPurchaseCents = (value: number): number =>
  Math.round(Number((value * 100).toPrecision(15))) / 100;

export const moneyText = (value: number): string => value.toFixed(2);

export const sum = <T>(rows: Iterable<T>, amount: (row: T) => number): number => {
  let total = 0;
  for (const row of rows) total += amount(row);
  return toCents(total);
};

/** Quantities carry up to three decimals and no trailing zeros. */
export const quantityText = (value: number): string => String(Number(value.toFixed(3)));
