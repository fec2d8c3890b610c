/** "+5", "5." and ".5" are numbers here; "1e3", "1,5" and "0x10" are not. */
const PLAIN_DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** The number that a text in plain decimal digits stands for, or null. */
export function readPlainDecimal(text: string): number | null {
  const trimmed = text.trim();
  return PLAIN_DECIMAL.test(trimmed) ? Number(trimmed) : null;
}
