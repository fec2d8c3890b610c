import { listeners } from '../../state/listeners';

type Message = {
  id: number;
  text: string;
  ms: number;
  action: string | null;
  lasting: boolean;
  shownAt: number;
};

type Options = {
  ms?: number;
  /** The button that closes the message; null for none. */
  action?: string | null;
  /** Stays for its whole time, wherever the user goes: nothing else tells it. */
  lasting?: boolean;
};

/** Time enough for a short text. A press before that was meant before the text was read. */
const READ_MS = 1500;

let current: Message | null = null;
let standing: Message | null = null;
let count = 0;
let pressedSince = false;
const changes = listeners();

function set(next: Message | null): void {
  current = next;
  pressedSince = false;
  changes.tell();
}

/**
 * Shows a short text at the foot of the app, in place of the one showing. It belongs to the app and
 * not to a screen, so it is still there after the screen that spoke has closed. Gives the way to take it
 * back, which leaves any later message alone.
 */
export function showMessage(
  text: string,
  { ms = 4000, action = 'Okay', lasting = false }: Options = {},
): () => void {
  count += 1;
  const message = { id: count, text, ms, action, lasting, shownAt: Date.now() };
  set(message);
  return () => {
    if (current === message) set(null);
  };
}

export const hideMessage = (): void => set(null);

export const currentMessage = (): Message | null => current ?? standing;

/** Shows a text whenever no other one shows, until it is taken back: for what is so for as long as that. */
export function showStanding(text: string): () => void {
  count += 1;
  const shownAt = Date.now();
  const message = { id: count, text, ms: Infinity, action: null, lasting: true, shownAt };
  standing = message;
  changes.tell();
  return () => {
    if (standing !== message) return;
    standing = null;
    changes.tell();
  };
}

/** The user goes on. What could be read by now would only cover the next button. */
export function pressNextToMessage(): void {
  if (!current || current.lasting) return;
  if (Date.now() - current.shownAt >= READ_MS) hideMessage();
  else pressedSince = true;
}

/** A message goes with the screen that the user leaves, but not with one that closes by itself after "Saved". */
export function screenChanged(): void {
  if (pressedSince) hideMessage();
  else changes.tell();
}

/** Also called when the message may have to stand elsewhere. */
export const onMessageChange = changes.listen;

const bars = new Set<() => number>();

/** Buttons at the foot of a screen stay free; `height` is 0 while they are hidden. */
export function keepMessagesAbove(height: () => number): () => void {
  bars.add(height);
  changes.tell();
  return () => {
    bars.delete(height);
    changes.tell();
  };
}

/** Infinite while a dialog is open, whose buttons may be anywhere but at the top. */
export const roomUnderMessages = (): number => Math.max(0, ...[...bars].map((height) => height()));

let barHeight = 0;

/** The message has been laid out, with its margins. */
export function messageMeasured(height: number): void {
  barHeight = height;
  changes.tell();
}

/** How much a message covers of the end of a screen's content. */
export const coveredByMessage = (): number =>
  currentMessage() && roomUnderMessages() !== Infinity ? barHeight : 0;
