import { installConnectivityWatch, type RepeatTimer } from './connectivityWatch';
import { lineIsBack, runSync } from './sender';

const SYNC_INTERVAL_MS = 60_000;

let installed = false;

/** Sends waiting sales when the app comes back online, and every minute besides. */
export function installSyncTriggers(repeat: RepeatTimer = setInterval): void {
  if (installed) return;
  installed = true;
  installConnectivityWatch((wasAway) => void lineIsBack(wasAway), repeat);
  repeat(() => void runSync(), SYNC_INTERVAL_MS);
}
