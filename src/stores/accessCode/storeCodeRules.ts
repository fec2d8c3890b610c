import { isOkAnswer } from '../../account/emailCodes/codeRules';
import type { ApiEnvelope } from '../../server/envelope';

/**
 * Whether a store that is being opened must ask for its code first. In doubt it opens: the service
 * refuses later requests by itself, which brings up the prompt.
 */
export function accessCodeStep(
  httpStatus: number,
  body: ApiEnvelope<{ required?: unknown; passUntil?: unknown }> | null,
): 'open' | 'ask' {
  if (!isOkAnswer(httpStatus, body)) return 'open';
  return body?.data?.required === true && !body.data.passUntil ? 'ask' : 'open';
}

/** The store to ask a code for: the open one, if it waits for its code and was not put off. */
export function storeCodePromptFor(
  pending: readonly number[],
  dismissed: readonly number[],
  inStoreDashboard: boolean,
  openStoreId: unknown,
): number | null {
  const id = Number(openStoreId);
  if (!inStoreDashboard || !Number.isInteger(id) || id <= 0) return null;
  return pending.includes(id) && !dismissed.includes(id) ? id : null;
}
