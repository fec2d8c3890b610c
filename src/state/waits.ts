/**
 * How much is left of a wait that began at `since`. The phone's clock may have been ahead then, and been put
 * right meanwhile: a wait that seems to begin later than now is over, instead of lasting until that day.
 */
export function msLeft(since: number, lengthMs: number, now: number): number {
  return since > now ? 0 : Math.max(0, since + lengthMs - now);
}
