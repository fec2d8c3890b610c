/*
 * Turns an unknown dashboard answer into a summary that has every member, so its readers needn't
 * check for missing parts. The top function reads each section through small helpers that replace
 * what is missing or of the wrong kind with an empty record, list or text, or a zero. Only the
 * headline metrics and the time of generation may come out as null.
 */
import { readNumber } from '../readNumber';
import type { DashboardMetric, StoreDashboardSummary } from '../records/storeDashboard';
import { isRecord } from './isRecord';

/** Brings the service's dashboard into one shape, whatever parts of it are missing. */
export function readStoreDashboard(value: unknown): StoreDashboardSummary | null {
  // Null means there was no dashboard at all; an empty record still gives a full summary with
  // empty lists.
  if (!isRecord(value)) return null;
  const stats = recordOf(value.stats);
  const overview = recordOf(value.salesOverview);
  return {
    stats: {
      todaySales: metric(stats.todaySales),
      itemsSold: metric(stats.itemsSold),
      profit: metric(stats.profit),
      lowStock: metric(stats.lowStock),
    },
    salesOverview: {
      monthly: rows(overview.monthly).map((row) => ({
        label: text(row.label),
        ym: text(row.ym),
        amount: numberOrZero(row.amount),
      })),
      daily30: rows(overview.daily30).map((row) => ({
        label: text(row.label),
        date: text(row.date),
        amount: numberOrZero(row.amount),
      })),
    },
    salesByStore: rows(value.salesByStore).map((row) => ({
      storeId: numberOrZero(row.storeId),
      storeName: text(row.storeName),
      amount: numberOrZero(row.amount),
    })),
    recentSales: rows(value.recentSales).map((row) => ({
      saleId: numberOrZero(row.saleId),
      receiptNo: text(row.receiptNo),
      items: text(row.items),
      method: text(row.method),
      status: text(row.status),
      createdAt: text(row.createdAt),
      total: numberOrZero(row.total),
    })),
    generatedAt: value.generatedAt ? String(value.generatedAt) : null,
  };
}

/**
 * Unlike the amounts in the lists, an unreadable figure stays null here, so that unknown can be
 * told from zero.
 */
function metric(value: unknown): DashboardMetric {
  const { value: current, previous } = recordOf(value);
  return { value: readNumber(current), previous: readNumber(previous) };
}

function recordOf(value: unknown): Record<string, unknown> {
  return isRecord(value) ? value : {};
}

/**
 * Entries that aren't records are dropped, so the result can be shorter than the list that came.
 */
function rows(value: unknown): Record<string, unknown>[] {
  return Array.isArray(value) ? value.filter(isRecord) : [];
}

function text(value: unknown): string {
  return value === null || value === undefined ? '' : String(value);
}

function numberOrZero(value: unknown): number {
  return readNumber(value) ?? 0;
}
