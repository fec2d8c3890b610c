import type { ApiEnvelope } from '../../server/envelope';
import { splitErrors } from '../../server/lineErrors';
import { alreadyDoneText, ENDED_STATUSES } from '../transferTexts';

interface ReceiveRefusal {
  /** The transfer no longer waits for anybody: there is nothing left to do on its screen. */
  leave: boolean;
  text: string | null;
  byLine: Map<number, string[]>;
}

const wasHandled = (text: string): boolean =>
  ENDED_STATUSES.some((status) => text.startsWith(alreadyDoneText(status)));

/** What a refused accept or reject says, in all and of single lines. */
export function receiveRefusal(answer: ApiEnvelope, fallback: string): ReceiveRefusal {
  const { lines, general } = splitErrors(answer.errors);
  const leave = answer.httpStatus === 404 || general.some(wasHandled);
  const onlyLines = lines.length > 0 && !leave;
  const text = general[0] ?? (onlyLines ? null : answer.message || fallback);
  const byLine = new Map<number, string[]>();
  for (const { index, message } of leave ? [] : lines) {
    const texts = byLine.get(index) ?? [];
    if (!texts.includes(message)) byLine.set(index, [...texts, message]);
  }
  return { leave, text, byLine };
}
