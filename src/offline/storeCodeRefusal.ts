import { asRecord } from '../server/envelope';
import { isStoreCodeRequired } from '../server/outcomes';

const STORE_IN_ADDRESS = /\/stores?\/(\d+)(?=[/?]|$)/;
const OWN_OPEN_SHIFT = /\/shifts\/mine\/open(\?|$)/;

/** The service refused a request because the store asks for its access code first. */
export function isStoreCodeRefusal(status: number, body: unknown): boolean {
  return isStoreCodeRequired({ kind: 'answer', status, body });
}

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
