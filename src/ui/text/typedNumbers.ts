/*
 * Every way in which a typed text is read as a number. They differ on purpose: what is a harmless short
 * cut in one place would be the wrong stock or the wrong money in another.
 */

import type { Amount } from '../../state/records/values';

type Typed = string | null | undefined;
type Reader = (typed: Typed) => number | null;

/** Arabic and Persian keyboards have digits of their own, and separators: "٢٥٫٥٠" is "25.50". */
export const westernDigits = (typed: string): string =>
  typed
    .replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16))
    .replaceAll('٫', '.')
    .replace(/[٬،]/g, ',');

/** The largest amount of money and the largest quantity that the service keeps. */
export const LARGEST_AMOUNT = 99_999_999.99;
const LARGEST_DIGITS = 8;

/**
 * What is wrong with a price such as "1.500" or "12.345": in some countries the point separates thousands, and who
 * typed it there would sell at a thousandth. "0.125" can't be meant so, and quantities do have three decimals. A
 * number is nobody's typing, and passes.
 */
export const pricePointProblem = (typed: Amount | null | undefined): string | null =>
  typeof typed === 'string' && /^\s*[1-9]\d{0,2}(\.\d{3})+\s*$/.test(typed)
    ? `Write ${typed.trim().replaceAll('.', '')}, without a point`
    : null;

/** Reads a text that is a number from end to end, and null from any other. `tidy` drops what doesn't count. */
const whole =
  (form: RegExp, tidy = (text: string) => text.trim()): Reader =>
  (typed) => {
    const text = tidy(typed ?? '');
    return form.test(text) ? Number(text) : null;
  };

const UP_TO_TWO_DECIMALS = /^(\d+(\.\d{0,2})?|\.\d{1,2})$/;

/** What stands behind the number that a text begins with. */
const behindNumber = (text: string): string =>
  /^\s*[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?(.*)$/is.exec(text)?.[1] ?? '';

/** The number that a text begins with, if it does. */
const startOf: Reader = (typed) => {
  const number = Number.parseFloat(typed ?? '');
  return Number.isFinite(number) ? number : null;
};

/** For texts that stay as they were typed. Null is a text that the place doesn't take. */
export const readTyped = {
  /** "+5", "5.", ".5", "1e3". Item prices and sheets: the service gets the text itself, and takes all of these. */
  withExponent: whole(/^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i),
  /** "+5", "-5", "5.", ".5". Stock of storage centers, where an exponent can only be a slip of the finger. */
  signed: whole(/^[+-]?(\d+\.?\d*|\.\d+)$/),
  /** "-5", "5.", ".5". Counted stock: "+5" looks like five more, and would set it to five. */
  withoutPlus: whole(/^-?(\d+\.?\d*|\.\d+)$/),
  /** "5", "5.25". Credentials: the text itself goes to another service, which may read no more than this. */
  digitsAndPoint: whole(/^\d+(\.\d+)?$/),
  /** "5.", ".5", "5.25". Stock for another store, which is checked at every key: "5." is on its way to "5.2". */
  twoDecimals: whole(UP_TO_TWO_DECIMALS),
  /** ".5", "5.25". Stock that moves between centers or has arrived: "5." may have lost its decimals. */
  twoDecimalsComplete: whole(/^(\d+(\.\d{1,2})?|\.\d{1,2})$/),
  /** "5,25" is 5.25, and "1,500" and "1 500" are 1500. Purchases; "0,500" could be either, and is refused. */
  decimalComma: whole(/^\d+(\.\d{1,2})?$/, (text) => withDecimalPoint(text.replace(/\s/g, ''))),
  /** "1,250", "1 250" and "12,50". Cash: a comma before one or two last digits is a decimal one, unless a point is. */
  eitherComma: whole(UP_TO_TWO_DECIMALS, (typed) => {
    const text = withoutThousandsBlanks(typed.trim());
    return (text.includes('.') ? text : text.replace(/,(\d{1,2})$/, '.$1')).replaceAll(',', '');
  }),
  /** "5 boxes". The store's own stock: someone who types "1,500" or "1 500" must not find a single piece booked. */
  beforeWords: (typed) => (/[,\d]/.test(behindNumber(typed ?? '')) ? null : startOf(typed)),
  /** "1,500 for 2 crates". Expenses; "12 34" is never taken for 12, as both may belong to the amount. */
  beforeNote: (typed) => {
    const text = withDecimalPoint((typed ?? '').trim());
    return /^[^\p{L}\d]*\d/u.test(behindNumber(text)) ? null : startOf(text);
  },
  /** As far as the text is a number: 1 for "1,5". For figures that follow a price while it is being typed. */
  start: startOf,
} satisfies Record<string, Reader>;

/** The same number, unless it is larger than the service keeps. */
export const upToLargest = (amount: number | null): number | null =>
  amount !== null && amount <= LARGEST_AMOUNT ? amount : null;

/*
 * Boxes for money and for quantities drop what can't be part of the number while it is typed. "1,234" is a
 * thousand and some, "1,5" is one and a half: a comma separates thousands only where three digits, and no
 * fourth, follow it. So it has to stay a comma in the box, as "1,2" may be on its way to "1,200". A blank
 * between digits separates thousands too: "1 234".
 */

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

/** "3,500" and "3 500" as "3500". A decimal comma stays, for whoever takes none. */
export function withoutThousands(typed: string): string {
  const text = withoutThousandsBlanks(typed);
  return text.replace(/,/g, (comma, index) => (isThousandsComma(text, index) ? '' : comma));
}

/** The same text without thousands marks and with a point before its decimals: "1,500,5 kg" is "1500.5 kg". */
export function withDecimalPoint(typed: string): string {
  const text = withoutThousandsBlanks(westernDigits(typed));
  const separator = decimalSeparator(text);
  if (separator < 0) return text.replaceAll(',', '');
  return `${text.slice(0, separator).replaceAll(',', '')}.${text.slice(separator + 1)}`;
}

/** A pasted "1.200,50", as some countries write it, is not 1.20. */
const withoutThousandsPoints = (text: string): string =>
  /^[1-9]\d{0,2}(\.\d{3})+,\d{1,2}$/.test(text) ? text.replaceAll('.', '') : text;

const withoutWords = (typed: Typed): string => (typed ?? '').replace(/[^\d.,]/g, '');

/** Digits, thousands commas and at most two decimals. */
export function cleanMoneyText(typed: Typed): string {
  const text = withoutThousandsPoints(withoutWords(typed));
  const separator = decimalSeparator(text);
  if (separator < 0) return text;
  const decimals = text.slice(separator + 1).replace(/[.,]/g, '');
  return text.slice(0, separator + 1) + decimals.slice(0, 2);
}

export function moneyFromText(typed: Typed): number {
  const amount = Number(withDecimalPoint(cleanMoneyText(typed)));
  return Number.isFinite(amount) ? amount : 0;
}

/** What an amount box shows after typing: an amount that is too large leaves it as it was. */
export function nextMoneyText(shown: string, typed: string): string {
  const text = cleanMoneyText(typed);
  if (moneyFromText(text) <= LARGEST_AMOUNT) return text;
  // "150,000,00" was on its way to "150,000,000". Left like that, it would be a thousandth of it.
  const wasOnItsWay = /^\d{1,3}(,\d{3})+$/.test(text) && text.startsWith(shown);
  return wasOnItsWay ? shown.replaceAll(',', '').slice(0, LARGEST_DIGITS) : shown;
}

/** The same for a price. One that is refused stays as it was typed: "1.50" in its place would look accepted. */
export function nextPriceText(shown: string, typed: string): string {
  const text = withoutWords(typed);
  if (pricePointProblem(text)) return text;
  return pricePointProblem(shown) && text.startsWith(shown) ? shown : nextMoneyText(shown, typed);
}
