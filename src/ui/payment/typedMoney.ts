/**
 * Typed amounts. "1,234" is a thousand and some, "1,5" is one and a half: a comma separates thousands
 * only where three digits, and no fourth, follow it. A blank between digits does the same: "1 234".
 */

export const MAX_MONEY = 99999999.99;

/** Where the decimals start, or -1. */
function decimalSeparator(text: string): number {
  return [...text].findIndex(
    (character, index) =>
      character === '.' || (character === ',' && !isThousandsComma(text, index)),
  );
}

function isThousandsComma(text: string, index: number): boolean {
  return (
    !text.startsWith('0') &&
    /\d$/.test(text.slice(0, index)) &&
    /^\d{3}(?!\d)/.test(text.slice(index + 1))
  );
}

/** Any kind of blank: phones write numbers with ones that don't break the line. */
const withoutThousandsBlanks = (text: string): string =>
  text.replace(/(\d)\s(?=\d{3}(?!\d))/g, '$1');

/** The same text without thousands marks and with a point before its decimals: "1,500,5 kg" is "1500.5 kg". */
export function withDecimalPoint(typed: string): string {
  const text = withoutThousandsBlanks(typed);
  const separator = decimalSeparator(text);
  if (separator < 0) return text.replaceAll(',', '');
  return `${text.slice(0, separator).replaceAll(',', '')}.${text.slice(separator + 1)}`;
}

/** Digits, thousands commas and at most two decimals. */
export function cleanMoneyText(typed: string | null | undefined): string {
  const text = (typed ?? '').replace(/[^\d.,]/g, '');
  const separator = decimalSeparator(text);
  if (separator < 0) return text;
  const decimals = text.slice(separator + 1).replace(/[.,]/g, '');
  return text.slice(0, separator + 1) + decimals.slice(0, 2);
}

export function moneyFromText(typed: string | null | undefined): number {
  const amount = Number(withDecimalPoint(cleanMoneyText(typed)));
  return Number.isFinite(amount) ? amount : 0;
}

/** What an amount box shows after typing: an amount that is too large leaves it as it was. */
export function nextMoneyText(shown: string, typed: string): string {
  const text = cleanMoneyText(typed);
  return moneyFromText(text) > MAX_MONEY ? shown : text;
}
