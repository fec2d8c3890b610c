import { readNumber } from './readNumber';

/**
 * The service and this app write one and the same id as a number here and as its decimal text there,
 * so every comparison names how far it looks past that difference.
 */
export type RecordId = number | string;

type MaybeId = RecordId | null | undefined;

/** 12 and "12" match; an id that isn't a number matches nothing. */
export function sameAsNumbers(a: MaybeId, b: MaybeId): boolean {
  const first = idAsNumber(a);
  return first !== null && first === idAsNumber(b);
}

/** 12 and "12" match, and so do two equal texts; "012" is another id than "12". */
export function sameAsTexts(a: MaybeId, b: MaybeId): boolean {
  return isPresent(a) && isPresent(b) && String(a) === String(b);
}

/** Texts must be identical; a number matches a text that reads as that number ("012" matches 12). */
export function sameLoosely(a: MaybeId, b: MaybeId): boolean {
  return typeof a === typeof b ? sameExactly(a, b) : sameAsNumbers(a, b);
}

/** 12 and "12" are different ids. */
export function sameExactly(a: MaybeId, b: MaybeId): boolean {
  return isPresent(a) && a === b;
}

/** The number an id stands for, or null when it is missing, blank or not a number. */
export function idAsNumber(id: MaybeId): number | null {
  return readNumber(id);
}

function isPresent(id: MaybeId): id is RecordId {
  return id !== null && id !== undefined;
}
