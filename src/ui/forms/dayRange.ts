/** Calendar days as YYYY-MM-DD, so that texts compare as days do. */
export interface DayRange {
  first: string | null;
  last: string | null;
}

/** The other end follows when it would lie on the wrong side. */
export function withDay(range: DayRange, end: keyof DayRange, day: string): DayRange {
  if (end === 'first') {
    return { first: day, last: range.last !== null && range.last < day ? day : range.last };
  }
  return { first: range.first !== null && range.first > day ? day : range.first, last: day };
}
