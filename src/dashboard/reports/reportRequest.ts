import type { RecordId } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import { type AccountingSync, withAccountingSync } from '../../tax/accountingSyncFilter';
import type { CustomRange } from '../../ui';
import { dateRangePayload, type ReportPeriod } from './reportPeriod';
import type { ReportDefinition } from './reports';
import { LEAVE_OUT_UNMOVED_DEFAULT, withStockReportOptions } from './stockReportOptions';

/** What is chosen on the reports screen. A choice made for one report is there for the next one too. */
export interface ReportChoices {
  period: ReportPeriod;
  range: CustomRange;
  reportType: 'summarized' | 'detailed';
  format: 'pdf' | 'excel';
  accountingSync: AccountingSync;
  /** Of the report of stock as it is now; null for all centers. */
  storageCenterId: RecordId | null;
  onlyInStock: boolean;
  /** Of the reports over a period; null for the primary center. */
  periodCenterId: number | null;
  leaveOutUnmoved: boolean;
}

export const firstReportChoices: ReportChoices = {
  period: 'month',
  range: {},
  reportType: 'summarized',
  format: 'pdf',
  accountingSync: 'all',
  storageCenterId: null,
  onlyInStock: true,
  periodCenterId: null,
  leaveOutUnmoved: LEAVE_OUT_UNMOVED_DEFAULT,
};

export const storageCentersReportPayload = (
  storageCenterId: RecordId | null | undefined,
  onlyInStock: boolean,
  format: ReportChoices['format'],
) => ({
  storageCenterId: storageCenterId ? Number(storageCenterId) : null,
  onlyInStock,
  format,
});

/** What is sent for a report, or why it can't be made of these choices. */
export function reportBody(
  report: ReportDefinition,
  choices: ReportChoices,
  store: {
    storeId: RecordId;
    centers: readonly StorageCenter[];
    /** The choice of synced items is offered for this report. */
    showsAccountingSync: boolean;
  },
): { body: object; error?: undefined } | { body?: undefined; error: string } {
  const { reportType, format, accountingSync, periodCenterId, leaveOutUnmoved } = choices;
  if (report.storageCenterOptions) {
    const { storageCenterId, onlyInStock } = choices;
    return { body: storageCentersReportPayload(storageCenterId, onlyInStock, format) };
  }
  const days = dateRangePayload(store.storeId, choices.period, choices.range);
  if (days.error !== undefined) return { error: days.error };
  const body = { ...days.payload, ...(report.supportsReportType && { reportType }), format };
  return {
    body: withStockReportOptions(
      withAccountingSync(body, accountingSync, store.showsAccountingSync),
      report,
      { centers: store.centers, storageCenterId: periodCenterId, leaveOutUnmoved },
    ),
  };
}
