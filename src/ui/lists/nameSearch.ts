import { westernDigits } from '../text/typedNumbers';

const ACCENTS = /[\u0300-\u036f]/g;
/** Some write them and some don't, as in "Ng'ang'a" and "Coca-Cola". */
const APOSTROPHES = /['’‘ʼ`]/g;
const LIKE_A_BLANK = /-| {2,}/g;
/** "M.K. Banda" as "M K Banda". */
const INITIAL = /\b([a-z])\./g;
/** "1,5 l" as "1.5 l": which of the two a keyboard has depends on its language. */
const DECIMAL_COMMA = /(\d),(?=\d)/g;
/** "Men's" as "Men": its "s" isn't looked for like a size. */
const POSSESSIVE = /['’]s(?!\p{L})/giu;
/** Phone keyboards make a full stop of two blanks. */
const AFTER_WORD = /[.,]+$/;
/** What a word doesn't begin behind: "1.2kg" has no word "2kg", but "Panadol,2kg" has. */
const IN_A_WORD = /[\p{L}\p{N}]$|\d[.,]$/u;
const IN_A_NUMBER = /\d[.,]?$/;

/** Names as a search looks through them, a line each. */
export function searchText(names: string): string {
  const isPlain = !/[\u0080-\uffff]/.test(names);
  const small = (isPlain ? names : westernDigits(names))
    .toLowerCase()
    .replaceAll('&', ' and ')
    .replace(APOSTROPHES, '')
    .replace(INITIAL, '$1 ')
    .replace(LIKE_A_BLANK, ' ')
    .replace(DECIMAL_COMMA, '$1.');
  return isPlain ? small : small.normalize('NFKD').replace(ACCENTS, '').replaceAll('×', 'x');
}

/** Whether the text has the part somewhere, but not right behind such an ending. */
function hasPart(text: string, part: string, notBehind: RegExp): boolean {
  let at = text.indexOf(part);
  while (at > 0 && notBehind.test(text.slice(Math.max(0, at - 2), at)))
    at = text.indexOf(part, at + 1);
  return at >= 0;
}

interface Word {
  word: string;
  /** One of them is in each text that holds the word, with a blank in it or without. */
  parts: readonly string[];
  /** "2kg" as "2 kg". */
  withBlank: readonly string[];
  /** "125mg/5ml" as "125 mg/5 ml"; only names with its number are worth the look. */
  size: { number: string; pattern: RegExp } | null;
}

function sizeOf(word: string): Word['size'] {
  const parts = word.match(/\d+|\p{L}+|[^\d\p{L}]/gu) ?? [];
  const number = parts.find((part) => /\d/.test(part));
  if (!number || parts.length < 3) return null;
  const spaced = parts.map((part) => part.replace(/[\^$\\.*+?()[\]{}|/]/, '\\$&')).join(' ?');
  return { number, pattern: new RegExp(`(^|[^\\p{L}\\d.,]|[^\\d][.,])${spaced}`, 'u') };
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
    size: sizeOf(word),
  };
}

/** "1000" as "1.000", which is how "Voucher 1,000" is looked through, and the other way round. */
function otherThousands(word: string): string {
  const without = word.replace(/(\d)\.(?=\d{3}(?!\d))/g, '$1');
  return without === word ? word.replace(/\d(?=(\d{3})+(?!\d))/g, '$&.') : without;
}

/** The word, and the same number as others write it. */
const formsOf = (word: string): Word[] => [...new Set([word, otherThousands(word)])].map(takeApart);

/** "2kg" begins with a word of "Sugar (2 kg)", but "tea" with none of "Meat easy". */
const hasWithBlank = (text: string, { withBlank }: Word): boolean =>
  withBlank.some((part) => hasPart(text, part, IN_A_WORD));

const hasSize = (text: string, { size }: Word): boolean =>
  size !== null && text.includes(size.number) && size.pattern.test(text);

const has = (text: string, forms: Word[]): boolean =>
  forms.some(
    (wanted) =>
      (wanted.parts.some((part) => text.includes(part)) &&
        (text.includes(wanted.word) || hasWithBlank(text, wanted))) ||
      hasSize(text, wanted),
  );

/** Among other words, "2kg" isn't meant to be in "Sugar 12kg", nor in "Sugar 1.2kg". */
const hasWhole = (name: string, forms: Word[]): boolean =>
  forms.some(
    (wanted) =>
      (/^\d/.test(wanted.word)
        ? hasPart(name, wanted.word, IN_A_NUMBER)
        : name.includes(wanted.word)) ||
      hasWithBlank(name, wanted) ||
      hasSize(name, wanted),
  );

/**
 * Letters typed by themselves are a size or initials: "white s" isn't meant to be in "White M", whose "white" holds
 * nothing of the kind, but "m k phiri" is in "MK Phiri". Some are short for "and", as in "fish n chips" and in
 * "pereira e filhos".
 */
function lettersSearch(words: readonly string[]): (name: string) => boolean {
  const runs = words
    .map((word) => (/^\p{L}$/u.test(word) ? word : ' '))
    .join('')
    .split(/ +/)
    .filter(Boolean);
  if (runs.length === 0) return () => true;
  const others = words.filter((word) => word.length > 1).sort((a, b) => b.length - a.length);
  return (name) => {
    const rest = others.reduce((left, word) => left.replace(word, ' '), name);
    const begins = (part: string) => hasPart(rest, part, /\p{L}$/u);
    return runs.every(
      (run) =>
        begins(run) ||
        [...run].every((letter) => begins(letter) || ('en'.includes(letter) && begins('and'))),
    );
  };
}

/**
 * The rule of every search: a name is found when it holds every typed word, in any order, blanks aside.
 * Gives the test for what was typed, which runs over 20,000 names at each letter.
 */
export function nameSearch(typed: string): (text: string) => boolean {
  const words = searchText(typed.replace(POSSESSIVE, ''))
    .split(/\s+/)
    .map((word) => word.replace(AFTER_WORD, ''))
    .filter(Boolean);
  const phrase = words.join(' ');
  const wanted = words.map(formsOf);
  const hasLetters = lettersSearch(words);
  const [first, ...others] = wanted;
  if (!first) return () => true;
  if (others.length === 0) return (text) => has(text, first);
  return (text) =>
    wanted.every((word) => has(text, word)) &&
    text
      .split('\n')
      .some(
        (name) =>
          name.includes(phrase) ||
          (wanted.every((word) => hasWhole(name, word)) && hasLetters(name)),
      );
}
