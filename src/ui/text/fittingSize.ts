/** The widths of a bold digit and of the marks between digits, as shares of the type size. */
const DIGIT_WIDTHS = { heading: 0.76, text: 0.7 };
const MARK_WIDTH = 0.3;

type Font = keyof typeof DIGIT_WIDTHS;

const SMALLEST_SCALE = 0.6;

function scaleToFit(text: string, room: number, size: number, font: Font): number {
  const marks = text.replace(/[^ .,]/g, '').length;
  const width = marks * MARK_WIDTH + (text.length - marks) * DIGIT_WIDTHS[font];
  return Math.min(1, room / (width * size));
}

/**
 * How an amount fits its room whole: in smaller type, down to 60 % of the wanted size; a longer one goes
 * under its currency. Browsers don't shrink a text to fit as phones do, so long amounts start smaller everywhere.
 */
export function fitted(text: string, room: number, size: number, font: Font = 'heading') {
  const scale = scaleToFit(text, room, size, font);
  if (scale >= SMALLEST_SCALE) return { numberOfLines: 1, fontSize: size * scale };
  const scales = text.split(' ').map((part) => scaleToFit(part, room, size, font));
  return { numberOfLines: 2, fontSize: size * Math.max(SMALLEST_SCALE / 2, Math.min(...scales)) };
}
