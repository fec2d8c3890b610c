import { type ApiEnvelope, asRecord } from '../../server/envelope';
import { splitErrors } from '../../server/lineErrors';
import type { MoveLine } from './moveLines';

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

/** The first of them, for whoever no longer has the lines in sight. */
export function firstMoveError(
  { lineErrors, generalErrors }: ReturnType<typeof readMoveErrors>,
  lines: readonly MoveLine[],
): string {
  const [first] = lineErrors;
  return first ? `${lines[first[0]]?.name}: ${first[1]}` : (generalErrors[0] ?? '');
}
