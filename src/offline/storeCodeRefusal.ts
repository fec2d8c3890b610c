import { type ApiResult, asRecord } from '../server/envelope';

const STORE_IN_ADDRESS = /\/stores?\/(\d+)(?=[/?]|$)/;
const OWN_OPEN_SHIFT = /\/shifts\/mine\/open(\?|$)/;

/** The service refused a request because the store asks for its access code first. */
export const isStoreCodeRefusal = (result: ApiResult): boolean =>
  result.kind === 'answer' &&
  result.status === 403 &&
  asRecord(result.body)?.errorCode === 'store_code_required';

/** The refused store: named in the answer, else in the address, else null. */
export function storeIdOfRefusal(body: unknown, address: string): number | null {
  const named = Number(asRecord(body)?.storeId);
  if (Number.isInteger(named) && named > 0) return named;
  const found = STORE_IN_ADDRESS.exec(address);
  return found ? Number(found[1]) : null;
}

/** The check of the user's own open shift runs in the background and never opens the prompt. */
export function storeCodeRefusalPrompts(address: string): boolean {
  return !OWN_OPEN_SHIFT.test(address);
}
