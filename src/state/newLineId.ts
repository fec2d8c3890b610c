/** An id for a new line: the time, or the next number when lines are added faster than it passes. */
export const newLineId = (ids: readonly unknown[], now: number = Date.now()): number =>
  ids.reduce<number>(
    (next, id) => (typeof id === 'number' && Number.isFinite(id) && id >= next ? id + 1 : next),
    now,
  );
