import { asRecord } from './envelope';

interface LineError {
  /** The line's place in the sent body, from 0. */
  index: number;
  field: unknown;
  message: string;
}

/** The errors of a refusal: those of single lines, and all others, each text once. */
export function splitErrors(errors: unknown, lineCount = Number.POSITIVE_INFINITY) {
  const lines: LineError[] = [];
  const general = new Set<string>();
  for (const error of Array.isArray(errors) ? errors : []) {
    const said: Record<string, unknown> = asRecord(error) ?? { message: error };
    const { index, field, message } = said;
    if (typeof message !== 'string' || !message) continue;
    if (typeof index === 'number' && index >= 0 && index < lineCount)
      lines.push({ index, field, message });
    else general.add(message);
  }
  return { lines, general: [...general] };
}
