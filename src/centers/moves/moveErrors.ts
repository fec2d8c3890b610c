import { type ApiEnvelope, asRecord } from '../../server/envelope';
import { splitErrors } from '../../server/lineErrors';

/** The messages of a refused move: by the line's place, and in general. */
export function readMoveErrors(answer: ApiEnvelope, lineCount: number, fallback: string) {
  const { lines, general } = splitErrors(answer.errors, lineCount);
  const lineErrors = new Map<number, string>();
  for (const { index, message } of lines) {
    if (!lineErrors.has(index)) lineErrors.set(index, message);
  }
  const byField = Array.isArray(answer.errors) ? {} : (asRecord(answer.errors) ?? {});
  const firsts = Object.values(byField).map((value) => (Array.isArray(value) ? value[0] : value));
  const generalErrors = [...general, ...splitErrors(firsts).general];
  if (lineErrors.size === 0 && generalErrors.length === 0)
    generalErrors.push(answer.message || fallback);
  return { lineErrors, generalErrors };
}
