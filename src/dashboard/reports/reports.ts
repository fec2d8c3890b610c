/*
 * Lists the reports that can be made, each with its label, the feature it requires, the options it
 * takes and the service function that makes it. The flags are read in two places that have to
 * agree: ReportCard shows options by them, and reportBody decides by them what is sent. A flag
 * that is left out counts as off. Adding a report means adding an entry here, and its place in the
 * list is its place on the screen.
 */
import { ReportsService } from '../../server/services/ReportsService';
import type { IconName } from '../../ui';

export interface ReportDefinition {
  /**
   * Has to stay unique within REPORTS, as it is what tells one entry from another.
   */
  id: string;
  label: string;
  icon: IconName;
  /**
   * Written out for each report because it can't be derived from the id: profitAnalysis goes with
   * reports.profit_analysis.
   */
  requiredFeature: string;
  /** Summarized or detailed. */
  supportsReportType?: boolean;
  /** Can be limited to the items that go to the accounting package, or to the others. */
  supportsAccountingSync?: boolean;
  /** Can be made for one storage center, where a store has several. */
  periodCenterOptions?: boolean;
  /**
   * Shows the switch that leaves out unmoved items. Its setting lives in the shared ReportChoices,
   * so it outlasts a visit to another report.
   */
  leaveOutUnmovedOption?: boolean;
  /** The stock of storage centers as it is now: no period. */
  storageCenterOptions?: boolean;
  /**
   * Held as a bare function reference. Called through the definition, its `this` would be the
   * definition and not ReportsService, so a function listed here mustn't depend on `this` being
   * the service.
   */
  generate: (typeof ReportsService)[keyof typeof ReportsService];
}

/** What the service can make a file of, in the order of the screen. */
export const REPORTS: readonly ReportDefinition[] = [
  {
    id: 'sales',
    label: 'Sales Report',
    icon: 'chart-areaspline',
    requiredFeature: 'reports.sales',
    supportsReportType: true,
    supportsAccountingSync: true,
    generate: ReportsService.generateSalesReport,
  },
  {
    id: 'profitAnalysis',
    label: 'Profit Analysis Report',
    icon: 'chart-line',
    requiredFeature: 'reports.profit_analysis',
    supportsAccountingSync: true,
    generate: ReportsService.generateProfitAnalysisReport,
  },
  {
    id: 'purchases',
    label: 'Purchases Report',
    icon: 'chart-bar-stacked',
    requiredFeature: 'reports.purchases',
    supportsReportType: true,
    supportsAccountingSync: true,
    generate: ReportsService.generatePurchasesReport,
  },
  {
    id: 'inventory',
    label: 'Inventory Report',
    icon: 'chart-bar',
    requiredFeature: 'reports.inventory',
    periodCenterOptions: true,
    generate: ReportsService.generateInventoryReport,
  },
  {
    id: 'stockMovement',
    label: 'Stock Movement Report',
    icon: 'swap-vertical',
    requiredFeature: 'reports.stock_movement',
    periodCenterOptions: true,
    leaveOutUnmovedOption: true,
    generate: ReportsService.generateStockMovementReport,
  },
  {
    id: 'expenses',
    label: 'Expenses Report',
    icon: 'chart-waterfall',
    requiredFeature: 'reports.expenses',
    generate: ReportsService.generateExpensesReport,
  },
  {
    id: 'customerDebts',
    label: 'Customer Debts Report',
    icon: 'account-clock-outline',
    requiredFeature: 'reports.customer_debts',
    generate: ReportsService.generateCustomerDebtsReport,
  },
  {
    id: 'customerSales',
    label: 'Customer Sales Report',
    icon: 'account-cash-outline',
    requiredFeature: 'reports.customer_sales',
    generate: ReportsService.generateCustomerSalesReport,
  },
  {
    id: 'taxation',
    label: 'Taxation Report',
    icon: 'file-percent-outline',
    requiredFeature: 'reports.taxation',
    generate: ReportsService.generateTaxationReport,
  },
  {
    id: 'shifts',
    label: 'Shifts Report',
    icon: 'clock-outline',
    requiredFeature: 'reports.shifts',
    generate: ReportsService.generateShiftsReport,
  },
  {
    id: 'shiftVariance',
    label: 'Shift Variance Report',
    icon: 'scale-balance',
    requiredFeature: 'reports.shift_variance',
    generate: ReportsService.generateShiftVarianceReport,
  },
  {
    id: 'storageCenters',
    label: 'Storage Centers Report',
    icon: 'warehouse',
    requiredFeature: 'reports.storage_centers',
    storageCenterOptions: true,
    generate: ReportsService.generateStorageCentersReport,
  },
];
