/** One or more names as a search looks through them, a line each. */
export interface SearchText {
  names: string;
  /** The same without what people leave out inside of names. Made when a search needs it. */
  joined?: string;
}

const ACCENTS = /[\u0300-\u036f]/g;
const LEFT_OUT = /[ '’-]+/g;
/** Phone keyboards make a full stop of two blanks. */
const AFTER_WORD = /[.,]+$/;

const plain = (text: string): string => {
  const small = text.toLowerCase();
  return /[\u0080-\uffff]/.test(small) ? small.normalize('NFKD').replace(ACCENTS, '') : small;
};

const join = (text: string): string => text.replace(LEFT_OUT, '');

export const searchText = (names: string): SearchText => ({ names: plain(names) });

/** "2kg" isn't in "Sugar 12kg", nor in "Sugar 1.2kg". */
function hasWord(name: string, word: string): boolean {
  if (!/^\d/.test(word)) return name.includes(word);
  let at = name.indexOf(word);
  while (at > 0 && /[\d.,]/.test(name.charAt(at - 1))) at = name.indexOf(word, at + 1);
  return at >= 0;
}

/** "2kg" begins with a word of "Sugar 2 kg", but "tea" with none of "Meat easy". */
const beginsWithAWord = (joinedWord: string, name: string): boolean =>
  joinedWord !== '' &&
  name
    .split(LEFT_OUT)
    .some((_, place, parts) => parts.slice(place).join('').startsWith(joinedWord));

/**
 * The rule of every search: a name is found when it holds every typed word, in any order, blanks aside.
 * Gives the test for what was typed.
 */
export function nameSearch(typed: string): (text: SearchText) => boolean {
  const words = plain(typed)
    .split(/\s+/)
    .map((word) => word.replace(AFTER_WORD, ''))
    .filter(Boolean);
  const joinedWords = words.map(join);
  const phrase = words.join(' ');
  const isFound = (name: string) =>
    name.includes(phrase) ||
    words.every((word) => hasWord(name, word) || beginsWithAWord(join(word), name));
  // A first letter needn't wait for the joined names.
  if (phrase.length < 2) return ({ names }) => names.includes(phrase);
  return (text) => {
    text.joined ??= join(text.names);
    for (const word of joinedWords) if (!text.joined.includes(word)) return false;
    return text.names.split('\n').some(isFound);
  };
}
