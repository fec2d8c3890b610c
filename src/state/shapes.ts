/**
 * Whether a value of an answer, or its saved copy, is built as the app's code takes for granted. Drawing
 * one that isn't brings the whole app down, and does so again at each offline start.
 */
export type Shape = (value: unknown) => boolean;

export const text: Shape = (value) => typeof value === 'string';

export const anything: Shape = () => true;

/**
 * A record whose named members are missing, null, or of their own shape. Some servers write one that has
 * no members as an empty list.
 */
export function recordOf(members: Record<string, Shape> = {}): Shape {
  const checks = Object.entries(members);
  return (value) =>
    typeof value === 'object' &&
    value !== null &&
    checks.every(([name, fits]) => {
      const member: unknown = Reflect.get(value, name);
      return member === undefined || member === null || fits(member);
    });
}

export const listOf =
  (entry: Shape): Shape =>
  (value) =>
    Array.isArray(value) && value.every(entry);

export const records = listOf(recordOf());
