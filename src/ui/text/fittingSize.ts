/** The width of a bold digit, as a share of its size. */
const CHARACTER_WIDTH = 0.68;

/**
 * The type size at which a one-line text fits its room, down to 60 % of the wanted one. Browsers don't
 * shrink a text to fit as phones do, so long amounts start smaller everywhere.
 */
export function fittingSize(text: string, room: number, size: number): number {
  const scale = room / (text.length * size * CHARACTER_WIDTH);
  return size * Math.max(SMALLEST_SCALE, Math.min(1, scale));
}

export const SMALLEST_SCALE = 0.6;
