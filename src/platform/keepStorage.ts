import { warns } from './log';

let wasAsked = false;

/**
 * A browser that runs full throws away what it wasn't asked to keep. Some put it to the user, so it is
 * asked once, and only when there is something to lose. A phone keeps everything anyway.
 */
export function keepStorage(): void {
  if (wasAsked) return;
  wasAsked = true;
  globalThis.navigator?.storage
    ?.persist?.()
    .catch(warns('Could not ask the browser to keep its storage'));
}
