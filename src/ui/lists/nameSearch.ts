const ACCENTS = /[\u0300-\u036f]/g;
/** Some write them and some don't, as in "Coca-Cola" and "Kellogg's". */
const LIKE_A_BLANK = /['’-]| {2,}/g;
/** "1,5 l" as "1.5 l": which of the two a keyboard has depends on its language. */
const DECIMAL_COMMA = /(\d),(?=\d)/g;
/** "Voucher 1,000", which others write "Voucher 1000". */
const THOUSANDS_COMMA = /([1-9]\d{0,2}),(\d{3})(?!\d)/g;
/** Phone keyboards make a full stop of two blanks. */
const AFTER_WORD = /[.,]+$/;
/** Signs that a word doesn't begin behind. */
const IN_A_WORD = /[\p{L}\p{N}.,]/u;
const IN_A_NUMBER = /[\d.,]/;

/** Names as a search looks through them, a line each. */
export function searchText(names: string): string {
  const small = names
    .toLowerCase()
    .replaceAll('&', ' and ')
    .replace(LIKE_A_BLANK, ' ')
    .replace(THOUSANDS_COMMA, '$1.$2 $1$2')
    .replace(DECIMAL_COMMA, '$1.');
  return /[\u0080-\uffff]/.test(small) ? small.normalize('NFKD').replace(ACCENTS, '') : small;
}

/** Whether the text has the part somewhere, but not right behind such a sign. */
function hasPart(text: string, part: string, notBehind: RegExp): boolean {
  let at = text.indexOf(part);
  while (at > 0 && notBehind.test(text.charAt(at - 1))) at = text.indexOf(part, at + 1);
  return at >= 0;
}

interface Word {
  word: string;
  /** One of them is in each text that holds the word, with a blank in it or without. */
  parts: readonly string[];
  /** "2kg" as "2 kg". */
  withBlank: readonly string[];
}

function takeApart(word: string): Word {
  const middle = Math.floor(word.length / 2);
  return {
    word,
    parts: word.length < 4 ? [''] : [word.slice(0, middle), word.slice(middle)],
    withBlank: Array.from(
      { length: word.length - 1 },
      (_, before) => `${word.slice(0, before + 1)} ${word.slice(before + 1)}`,
    ),
  };
}

/** "2kg" begins with a word of "Sugar (2 kg)", but "tea" with none of "Meat easy". */
const hasWithBlank = (text: string, { withBlank }: Word): boolean =>
  withBlank.some((part) => hasPart(text, part, IN_A_WORD));

const has = (text: string, wanted: Word): boolean =>
  wanted.parts.some((part) => text.includes(part)) &&
  (text.includes(wanted.word) || hasWithBlank(text, wanted));

/** Among other words, "2kg" isn't meant to be in "Sugar 12kg", nor in "Sugar 1.2kg". */
const hasWhole = (name: string, wanted: Word): boolean =>
  (/^\d/.test(wanted.word)
    ? hasPart(name, wanted.word, IN_A_NUMBER)
    : name.includes(wanted.word)) || hasWithBlank(name, wanted);

/**
 * The rule of every search: a name is found when it holds every typed word, in any order, blanks aside.
 * Gives the test for what was typed, which runs over 20,000 names at each letter.
 */
export function nameSearch(typed: string): (text: string) => boolean {
  const words = searchText(typed.replace(THOUSANDS_COMMA, '$1$2'))
    .split(/\s+/)
    .map((word) => word.replace(AFTER_WORD, ''))
    .filter(Boolean);
  const phrase = words.join(' ');
  const wanted = words.map(takeApart);
  const [first, ...others] = wanted;
  if (!first) return () => true;
  if (others.length === 0) return (text) => has(text, first);
  return (text) =>
    wanted.every((word) => has(text, word)) &&
    text
      .split('\n')
      .some((name) => name.includes(phrase) || wanted.every((word) => hasWhole(name, word)));
}
