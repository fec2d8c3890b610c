import type { RecordId } from '../../state/ids';
import type { ShiftListFilter } from './payloads';

type QueryValue = string | number | boolean | null | undefined;

/** "?name=value&…" in the given order. Missing, empty, zero and false values are left out; true is sent as 1. */
export function query(values: Record<string, QueryValue>): string {
  const pairs = Object.entries(values)
    .filter(([, value]) => Boolean(value))
    .map(([name, value]) => `${name}=${encodeURIComponent(value === true ? 1 : (value ?? ''))}`);
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

export interface CenterItemsQuery {
  search: string;
  inStock: boolean;
  businessItemId?: number;
  page: number;
  perPage: number;
}

export const centerItemsQuery = (wanted: CenterItemsQuery): string =>
  query({
    search: wanted.search.trim(),
    inStock: wanted.inStock,
    businessItemId: Number(wanted.businessItemId) > 0 && wanted.businessItemId,
    page: wanted.page,
    perPage: wanted.perPage,
  });

export interface TransferHistoryQuery {
  storageCenterId?: RecordId | null;
  /** Calendar days, YYYY-MM-DD. */
  startDate?: string | null;
  endDate?: string | null;
  page: number;
  perPage: number;
}

export const transferHistoryQuery = (wanted: TransferHistoryQuery): string =>
  query({
    storageCenterId: wanted.storageCenterId,
    startDate: wanted.startDate,
    endDate: wanted.endDate,
    page: wanted.page,
    perPage: wanted.perPage,
  });

export const shiftListQuery = ({ status, userId, startDate, endDate }: ShiftListFilter): string =>
  query({
    status,
    userId: userId?.toString(),
    startDate: startDate && `${startDate} 00:00:00`,
    endDate: endDate && `${endDate} 23:59:59`,
  });

/** Form encoding, written out because the phone's URLSearchParams leaves it incomplete. */
export const formEncoded = (text: string): string =>
  encodeURIComponent(text)
    .replace(/%20/g, '+')
    .replace(/[!'()~]/g, (mark) => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`);
