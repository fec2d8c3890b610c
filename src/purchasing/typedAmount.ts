/** The largest quantity or cost that a box takes. */
export const MAX_LINE_AMOUNT = 99999999.99;

/**
 * A whole typed text as a number, or null: digits with at most two decimals after a point or a comma.
 * Blanks between them don't count, and a thousands separator makes the text unreadable.
 */
export function readTypedAmount(typed: string | null | undefined): number | null {
  const text = (typed ?? '').replace(/\s/g, '');
  return /^\d+([.,]\d{1,2})?$/.test(text) ? Number(text.replace(',', '.')) : null;
}

export function boxAmount(typed: string | null | undefined): number | null {
  const amount = readTypedAmount(typed);
  return amount !== null && amount <= MAX_LINE_AMOUNT ? amount : null;
}
