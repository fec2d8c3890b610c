/** How many stat cards stand side by side in a row of this width. */
export function statColumns(width: number): number {
  if (width >= 900) return 4;
  return width >= 560 ? 3 : 2;
}

/** The width that lets so many cards fill a row. */
export function cardWidth(width: number, columns: number, gap: number): number {
  const count = Math.max(1, columns);
  return Math.max(0, (width - gap * (count - 1)) / count);
}
