interface Day {
  year: string;
  month: string;
  day: string;
}

/** The calendar day that a text of the service begins with, as written there; null when it names none. */
export function writtenDay(text: string | null | undefined): Day | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})/.exec((text ?? '').trim());
  return match ? { year: match[1] ?? '', month: match[2] ?? '', day: match[3] ?? '' } : null;
}

/** How many calendar days ago that was; a day to come counts as today. */
export function daysSince({ year, month, day }: Day, now: Date): number {
  // Days of the calendar, not spans of 24 hours: the clocks may have changed in between.
  const today = Date.UTC(now.getFullYear(), now.getMonth(), now.getDate());
  const then = Date.UTC(Number(year), Number(month) - 1, Number(day));
  return Math.max(0, Math.round((today - then) / 86_400_000));
}
