/** "7.", ".5" and "1e3" are numbers here; "1,000", "12kg" and "0x10" are not. */
const TYPED_NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/** The number that a typed or imported text as a whole stands for, or null. */
export function readTypedNumber(text: string | null | undefined): number | null {
  const trimmed = (text ?? '').trim();
  return TYPED_NUMBER.test(trimmed) ? Number(trimmed) : null;
}
