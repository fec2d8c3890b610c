/*
 * Builds one function for each kind of report from a single factory. `report` fixes the slug, and
 * the function it gives back posts the caller's body for a store: `report('sales')` called for
 * store 3 posts to `/store/3/reports/sales`.
 */
import type { RecordId } from '../../state/ids';
import { call, unhurried } from './call';
import type { ReportAnswer } from './payloads';

/** Has the service make one kind of report; the answer comes when the file is ready. */
const report = (slug: string) => (storeId: RecordId, body: object) =>
  call<ReportAnswer>(unhurried, 'POST', `/store/${storeId}/reports/${slug}`, body);

/**
 * One more kind takes one more line, as long as it can share the `unhurried` contract and answers
 * as a `ReportAnswer`.
 */
export const ReportsService = {
  generateSalesReport: report('sales'),
  generateProfitAnalysisReport: report('profit-analysis'),
  generatePurchasesReport: report('purchases'),
  generateInventoryReport: report('inventory'),
  generateStockMovementReport: report('stock-movement'),
  generateExpensesReport: report('expenses'),
  generateCustomerDebtsReport: report('customer-debts'),
  generateCustomerSalesReport: report('customer-sales'),
  generateTaxationReport: report('taxation'),
  generateShiftsReport: report('shifts'),
  generateShiftVarianceReport: report('shift-variance'),
  generateStorageCentersReport: report('storage-centers'),
};
