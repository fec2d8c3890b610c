/*
 * Decides what to ask a user about shifts that are still open, and gives the wording and the
 * choices for it. heldShift supplies the app's own shift as a fallback, closeShiftPromptFor turns
 * it and the service's list into one kind of prompt, and promptMessage and promptChoices read that
 * kind. The functions are pure, so the caller does the asking and the closing.
 */
import type { OpenShiftEntry } from '../../server/services/ShiftService';
import { inWords } from '../../state/counted';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Shift, Store } from '../../state/records';
import { isShiftOpen } from '../shiftRules';

export const CLOSE_SHIFT_PROMPT_TITLE = 'Close your shift?';

export type CloseShiftPrompt =
  | { kind: 'none' }
  | { kind: 'offline' }
  | ({ kind: 'one' } & OpenShiftEntry)
  | { kind: 'several'; storeNames: string[] };

type Choice = { choice: 'close' | 'keep' | 'cancel'; text: string };

/** The user's shift as the app knows it, for when the service can't list them all. */
export function heldShift(
  shift: Shift | null,
  openStore: Store | null,
  userId: RecordId | null | undefined,
): OpenShiftEntry | null {
  // Only the user's own open shift counts; another cashier's shift held by the app gives null.
  if (!isShiftOpen(shift) || !sameAsTexts(shift.userId, userId)) return null;
  const storeId = shift.storeId ?? openStore?.storeId;
  if (storeId === undefined || storeId === null) return null;
  // The open store's name is used only if the shift belongs to that store; otherwise the name
  // stays empty and the message leaves it out.
  const isHere = sameAsTexts(openStore?.storeId, storeId);
  return { storeId, storeName: isHere ? (openStore?.storeName ?? '') : '', shift };
}

interface KnownShifts {
  online: boolean;
  /** Null when the service gave no list. */
  openShifts: OpenShiftEntry[] | null;
  current: OpenShiftEntry | null;
}

export function closeShiftPromptFor({
  online,
  openShifts,
  current,
}: KnownShifts): CloseShiftPrompt {
  // Offline the service's list is ignored, and only a shift the app holds leads to a prompt.
  if (!online) return { kind: current ? 'offline' : 'none' };
  // The fallback is for a null list only. An empty list is an answer, so it gives 'none' even when
  // `current` is still set.
  const [first, ...others] = openShifts ?? (current ? [current] : []);
  if (!first) return { kind: 'none' };
  if (others.length === 0) return { kind: 'one', ...first };
  // Only names are kept, as several shifts can't be closed from this prompt: its choices are to
  // keep them open or cancel.
  return { kind: 'several', storeNames: [first, ...others].map(({ storeName }) => storeName) };
}

export function promptMessage(prompt: CloseShiftPrompt): string {
  switch (prompt.kind) {
    case 'one': {
      const name = (prompt.storeName ?? '').trim();
      return name ? `Your shift in ${name} is still open.` : 'Your shift is still open.';
    }
    case 'several':
      return `Your shifts in ${inWords(prompt.storeNames)} are still open. Close each one from its own store.`;
    case 'offline':
      return "You're offline, so the shift can't be closed now. It stays open.";
    default:
      return '';
  }
}

const CANCEL: Choice = { choice: 'cancel', text: 'Cancel' };
const KEEP: Choice = { choice: 'keep', text: 'Keep it open' };

/**
 * Keyed by every kind, so a new kind of prompt won't compile until its choices are given here.
 */
const CHOICES: Record<CloseShiftPrompt['kind'], Choice[]> = {
  none: [],
  offline: [KEEP, CANCEL],
  one: [{ choice: 'close', text: 'Close shift' }, KEEP, CANCEL],
  several: [{ choice: 'keep', text: 'Keep them open' }, CANCEL],
};

export const promptChoices = ({ kind }: CloseShiftPrompt): Choice[] => CHOICES[kind];

/**
 * Ids are compared as texts, and gaps in the list are skipped. An unknown store gives an empty
 * currency.
 */
export const storeCurrencyOf = (
  storeId: RecordId,
  stores: readonly (Store | null | undefined)[],
): string => stores.find((store) => sameAsTexts(store?.storeId, storeId))?.storeCurrency ?? '';
