/**
 * Whether a value of an answer, or its saved copy, is built as the app's code takes for granted. Drawing
 * one that isn't brings the whole app down, and does so again at each offline start.
 */
export type Shape = (value: unknown) => boolean;

export const text: Shape = (value) => typeof value === 'string';

export const anything: Shape = () => true;

/**
 * A record whose named members are missing, null, or of their own shape. Some servers write one that has
 * no members as an empty list, and a text of digits, such as a customer's number given as the name, as a
 * number: that becomes a text here, once for every screen.
 */
export function recordOf(members: Record<string, Shape> = {}): Shape {
  const checks = Object.entries(members);
  return (value) =>
    typeof value === 'object' &&
    value !== null &&
    checks.every(([name, fits]) => {
      const member: unknown = Reflect.get(value, name);
      if (fits === text && typeof member === 'number') {
        Reflect.set(value, name, String(member));
        return true;
      }
      return member === undefined || member === null || fits(member);
    });
}

export const listOf =
  (entry: Shape): Shape =>
  (value) =>
    Array.isArray(value) && value.every(entry);

export const records = listOf(recordOf());

/** Lines of a sale, purchase or return, and items themselves. */
export const itemRecords = listOf(recordOf({ businessItemName: text }));
