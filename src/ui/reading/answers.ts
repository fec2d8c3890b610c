import { type ApiEnvelope, Refused, refusalOf } from '../../server/envelope';

export const NOT_REACHED = 'Could not reach the server. Check your connection and try again.';

/** The `data` of a clean success. Anything else fails with the service's text, else with `fallback`. */
export function readData<T>(answer: ApiEnvelope<T>, fallback: string): T {
  if (answer.success === true && answer.data) return answer.data;
  throw refusalOf(answer, fallback);
}

/** One record of the `data`. A success that lacks it is none. */
export function readRecord<T extends object, Name extends keyof T>(
  answer: ApiEnvelope<T>,
  name: Name,
  fallback: string,
): NonNullable<T[Name]> {
  const record = readData(answer, fallback)[name];
  if (record) return record;
  throw refusalOf(answer, fallback);
}

export const readingErrorText = (error: unknown): string =>
  error instanceof Refused ? error.message : NOT_REACHED;
