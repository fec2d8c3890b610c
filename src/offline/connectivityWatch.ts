import { onNetworkReport } from '../platform/network';
import { apiRequest } from '../server/apiRequest';
import { apiReached } from '../server/envelope';
import { isOffline, markOffline } from '../state/online';
import { store } from '../state/store';

const PROBE_INTERVAL_MS = 30_000;

export type RepeatTimer = (task: () => void, everyMs: number) => unknown;

let installed = false;

/** No answer came, or there was no network, since the app was marked offline: not only one request was lost. */
let wasAway = false;

/** Asks the service whether it answers; the request itself marks the app online or offline. */
export async function probe(): Promise<boolean> {
  const answer = await apiRequest('GET', '/auth/me', undefined, { connectivityCheck: true });
  if (!apiReached(answer)) wasAway = true;
  return apiReached(answer);
}

/** Keeps the offline flag true to the network, and tells of every change back to online. */
export function installConnectivityWatch(
  onBackOnline: (wasAway: boolean) => void,
  repeat: RepeatTimer = setInterval,
): void {
  if (installed) return;
  installed = true;

  const probeWhileOffline = () => {
    if (isOffline()) void probe();
  };

  onNetworkReport((connected) => {
    // A network alone does not mean that the service can be reached.
    if (connected !== false) probeWhileOffline();
    else {
      wasAway = true;
      markOffline();
    }
  });

  let wasOffline = isOffline();
  store.subscribe(() => {
    const cameBack = wasOffline && !isOffline();
    wasOffline = isOffline();
    if (!cameBack) return;
    onBackOnline(wasAway);
    wasAway = false;
  });

  repeat(probeWhileOffline, PROBE_INTERVAL_MS);
}
