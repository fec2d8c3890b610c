import { useGlass } from '../../ui';

/** The colours that the home's lists go through, row by row: amber, blue, violet, emerald. */
const ACCENTS = [
  { bg: 'rgba(245,158,11,0.12)', fgLight: 'rgb(146,64,14)', fgDark: 'rgb(252,211,77)' },
  { bg: 'rgba(59,130,246,0.12)', fgLight: 'rgb(29,78,216)', fgDark: 'rgb(147,197,253)' },
  { bg: 'rgba(139,92,246,0.12)', fgLight: 'rgb(91,33,182)', fgDark: 'rgb(196,181,253)' },
  { bg: 'rgba(16,185,129,0.12)', fgLight: 'rgb(6,95,70)', fgDark: 'rgb(110,231,183)' },
] as const;

/** The colours of the row at that place, in the theme in force. */
export function useAccent(place: number): { bg: string; fg: string } {
  const { dark } = useGlass();
  const { bg, fgLight, fgDark } = ACCENTS[place % ACCENTS.length] ?? ACCENTS[0];
  return { bg, fg: dark ? fgDark : fgLight };
}
