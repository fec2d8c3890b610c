/*
 * Opens, closes, counts and lists the till shifts of a store, and books money in its drawer. Most
 * methods return what `call` gives, so failures reach the caller; `getMyOpenShifts` is the
 * exception, as it catches them and has `openShiftsFrom` check the answer. The steps that the
 * service does once share the `doneOnce` contract.
 */
import { logFailure } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import type { Shift, ShiftSale } from '../../state/records';
import { asRecord } from '../envelope';
import { API_TIMEOUT_MS } from '../requestApi';
import { trimmedOrNull } from './bodies';
import { type Contract, call, plain, plainWithin, plainWithStatus } from './call';
import type { DrawerRequest, ShiftListFilter } from './payloads';
import { shiftListQuery } from './queries';

type ShiftAnswer = { shift: Shift };

/**
 * The store goes with each shift because the list spans all of the user's stores.
 */
export interface OpenShiftEntry {
  storeId: RecordId;
  storeName: string;
  shift: Shift;
}

/** The service does these once, whoever asks again: no till has to wait long for an answer that hangs. */
const doneOnce: Contract = { ...plainWithStatus, endsAfterMs: 40_000 };

const shifts = (storeId: RecordId) => `/store/${storeId}/shifts`;

/** The user's open shifts in all stores, or null when the answer doesn't tell. */
export function openShiftsFrom(body: unknown): OpenShiftEntry[] | null {
  // The body is unknown, so it is taken apart level by level; a missing level ends in the null
  // below and not in an exception.
  const answer = asRecord(body);
  const entries = asRecord(answer?.data)?.shifts;
  // Null and an empty list differ: `[]` from a successful answer means that no shift is open, null
  // that nothing is known. A list that comes without `success: true` counts as unknown too.
  if (answer?.success !== true || !Array.isArray(entries)) return null;
  // Entries whose `shift` is no record are dropped one by one, so three entries of which one has a
  // null shift still give two. The store's id and name are not checked.
  return entries.filter((entry) => asRecord(asRecord(entry)?.shift) !== null);
}

export const ShiftService = {
  // Uses `plainWithStatus` although it only reads, unlike `getShifts` and `getShift`. The shift
  // may be null or absent.
  getCurrent: (storeId: RecordId) =>
    call<{ shift?: Shift | null; mustOpenShift?: boolean; lastAutoClosed?: Shift | null }>(
      plainWithStatus,
      'GET',
      `${shifts(storeId)}/current`,
    ),
  /** Never fails: null means that no list was obtained. */
  async getMyOpenShifts(): Promise<OpenShiftEntry[] | null> {
    try {
      // The `await` lies within the `try`, so a rejected call ends in the `catch`. The whole body
      // is passed on because `openShiftsFrom` looks at `success` itself.
      return openShiftsFrom(await call(plainWithin(API_TIMEOUT_MS), 'GET', '/shifts/mine/open'));
    } catch (error) {
      // Logged here because the caller gets only null and can't tell the cause.
      logFailure('Could not load your open shifts', error);
      return null;
    }
  },
  open: (storeId: RecordId, openingCash: number, note?: string | null) =>
    call<ShiftAnswer>(doneOnce, 'POST', `${shifts(storeId)}/open`, {
      openingCash,
      note: trimmedOrNull(note),
    }),
  // `count` sends its counted cash under the same key, `closingCash`, so the two bodies look alike
  // and only the path tells them apart.
  close: (storeId: RecordId, shiftId: RecordId, closingCash: number, note?: string | null) =>
    call<ShiftAnswer>(doneOnce, 'POST', `${shifts(storeId)}/${shiftId}/close`, {
      closingCash,
      note: trimmedOrNull(note),
    }),
  /** Counts the cash of a shift that was closed automatically. */
  count: (storeId: RecordId, shiftId: RecordId, countedCash: number, note?: string | null) =>
    call<ShiftAnswer>(doneOnce, 'POST', `${shifts(storeId)}/${shiftId}/count`, {
      closingCash: countedCash,
      note: trimmedOrNull(note),
    }),
  getShifts: (storeId: RecordId, filter: ShiftListFilter = {}) =>
    call<{ shifts?: Shift[]; canManage?: boolean }>(
      plain,
      'GET',
      `${shifts(storeId)}${shiftListQuery(filter)}`,
    ),
  getShift: (storeId: RecordId, shiftId: RecordId) =>
    call<ShiftAnswer & { sales?: ShiftSale[] }>(plain, 'GET', `${shifts(storeId)}/${shiftId}`),
  recordDrawerTransaction: (storeId: RecordId, shiftId: RecordId, transaction: DrawerRequest) =>
    call<ShiftAnswer>(plainWithStatus, 'POST', `${shifts(storeId)}/${shiftId}/drawer`, transaction),
  // Deleting runs under `doneOnce`, but recording a transaction does not, so don't assume that a
  // recording may be repeated in the same way.
  deleteDrawerTransaction: (storeId: RecordId, shiftId: RecordId, transactionId: RecordId) =>
    call<ShiftAnswer>(doneOnce, 'DELETE', `${shifts(storeId)}/${shiftId}/drawer/${transactionId}`),
};
