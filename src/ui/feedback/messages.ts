type Message = { id: number; text: string; ms: number; action: string | null };

type Options = {
  ms?: number;
  /** The button that closes the message; null for none. */
  action?: string | null;
};

let current: Message | null = null;
let count = 0;
const listeners = new Set<() => void>();

function set(next: Message | null): void {
  current = next;
  for (const listener of listeners) listener();
}

/**
 * Shows a short text at the foot of the app, in place of the one showing. It belongs to the app and
 * not to a screen, so it is still there after the screen that spoke has closed. Gives the way to take it
 * back, which leaves any later message alone.
 */
export function showMessage(
  text: string,
  { ms = 4000, action = 'Okay' }: Options = {},
): () => void {
  count += 1;
  const message = { id: count, text, ms, action };
  set(message);
  return () => {
    if (current === message) set(null);
  };
}

export const hideMessage = (): void => set(null);

export const currentMessage = (): Message | null => current;

export function onMessageChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

const bars = new Set<() => number>();

/** Buttons at the foot of a screen stay free; `height` is asked when a message shows, and 0 while hidden. */
export function keepMessagesAbove(height: () => number): () => void {
  bars.add(height);
  return () => {
    bars.delete(height);
  };
}

export const roomUnderMessages = (): number => Math.max(0, ...[...bars].map((height) => height()));
