/** The widths of a bold digit and of the marks between digits, as shares of the type size. */
const DIGIT_WIDTHS = { heading: 0.76, text: 0.7 };
const MARK_WIDTH = 0.3;

/**
 * The type size at which a one-line text fits its room, down to 60 % of the wanted one. Browsers don't
 * shrink a text to fit as phones do, so long amounts start smaller everywhere.
 */
export function fittingSize(
  text: string,
  room: number,
  size: number,
  font: keyof typeof DIGIT_WIDTHS = 'heading',
): number {
  const marks = text.replace(/[^ .,]/g, '').length;
  const width = marks * MARK_WIDTH + (text.length - marks) * DIGIT_WIDTHS[font];
  const scale = room / (width * size);
  return size * Math.max(SMALLEST_SCALE, Math.min(1, scale));
}

export const SMALLEST_SCALE = 0.6;
