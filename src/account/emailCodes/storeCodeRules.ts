import type { ApiEnvelope } from '../../server/envelope';
import { isOkAnswer } from './codeRules';

/** Whether the store asks its assistants for a code. The flag comes as a number, a text or a boolean. */
export function requiresAssistantCode(flag: unknown): boolean {
  if (typeof flag === 'string') return ['1', 'true'].includes(flag.trim().toLowerCase());
  return flag === 1 || flag === true;
}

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
