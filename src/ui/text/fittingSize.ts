/** The widths of bold characters, as shares of the type size. Currencies have wide letters: M and W. */
const WIDTHS = {
  heading: { letter: 0.93, digit: 0.76, mark: 0.3 },
  text: { letter: 0.83, digit: 0.7, mark: 0.3 },
};

type Font = keyof typeof WIDTHS;

const SMALLEST_SCALE = 0.6;

function scaleToFit(text: string, room: number, size: number, font: Font): number {
  const { letter, digit, mark } = WIDTHS[font];
  const widthOf = (character: string) =>
    /[ .,]/.test(character) ? mark : /[A-Z]/.test(character) ? letter : digit;
  const width = [...text].reduce((sum, character) => sum + widthOf(character), 0);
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
