/**
 * The phone's engine keeps the time zone that it began with until it is asked for a day that it hasn't looked at. It
 * remembers the last ones, so a second one makes sure.
 */
export function lookAtTimeZone(): void {
  for (let day = 0; day < 2; day += 1) new Date(Math.random() * 2e12).getHours();
}
