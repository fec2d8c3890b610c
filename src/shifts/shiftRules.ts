import { type RecordId, sameAsTexts } from '../state/ids';
import type { Shift } from '../state/records';

type MaybeShift = Shift | null | undefined;

export const isShiftOpen = (shift: MaybeShift): shift is Shift & { shiftStatus: 'open' } =>
  shift?.shiftStatus === 'open';

export const isCashHidden = (shift: MaybeShift): boolean => shift?.cashHidden === true;

/** The service closed the shift by itself, and nobody has counted its cash yet. */
export const awaitsCount = (shift: MaybeShift): boolean =>
  shift?.shiftStatus === 'closed' && shift.shiftAutoClosed === true && !shift.shiftCountedAt;

interface ClosingRights {
  canClose: boolean;
  /** Manages every cashier's shifts. */
  canManage: boolean;
  /** Whoever is made to open a shift may close it too. */
  mustOpenShift: boolean | null;
}

export function canCloseShift(
  shift: MaybeShift,
  userId: RecordId | null | undefined,
  { canClose, canManage, mustOpenShift }: ClosingRights,
): boolean {
  if (!isShiftOpen(shift)) return false;
  return canManage || (sameAsTexts(shift.userId, userId) && (canClose || mustOpenShift === true));
}

export const mayCountShift = (shift: MaybeShift, canManage: boolean): boolean =>
  canManage && awaitsCount(shift);

export interface CashierChoice {
  userId: string;
  name: string;
}

/** Adds the cashiers of the listed shifts to those known already, so that none is lost by filtering. */
export function mergeCashiers(
  known: readonly CashierChoice[],
  shifts: readonly Shift[],
): CashierChoice[] {
  const names = new Map(known.map(({ userId, name }) => [userId, name]));
  for (const shift of shifts) {
    const userId = String(shift.userId);
    names.set(userId, shift.cashierName?.trim() || names.get(userId) || `Cashier #${userId}`);
  }
  return [...names]
    .map(([userId, name]) => ({ userId, name }))
    .sort((a, b) => a.name.localeCompare(b.name, undefined, { sensitivity: 'base' }));
}
