import type { ApiEnvelope } from '../../server/envelope';
import type { PurchasesReturn } from '../../state/records';
import { judgeSent, type SentOutcome } from '../../ui';

export const RETURN_FAILED = 'An error occurred while saving the purchase return!';
export const RETURN_MADE = 'Purchases Return Successfully Made';

/** Older servers say how a return went in `status`. */
export type ReturnAnswer = ApiEnvelope<{ purchasesReturn?: PurchasesReturn }> & {
  status?: unknown;
};

export const judgeReturn = (answer: ReturnAnswer): SentOutcome =>
  answer.status === 'error' ? 'refused' : judgeSent(answer);

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() === '' ? [] : [value];
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textsIn) : [];
}

/** Every text that a refusal gives, each once. */
export function refusalTexts(
  answer: Pick<ApiEnvelope, 'errors' | 'message'> | null | undefined,
  fallback: string,
): string[] {
  const texts = [...new Set(textsIn(answer?.errors))];
  if (texts.length > 0) return texts;
  const [message = fallback] = textsIn(answer?.message);
  return [message];
}
