/**
 * Holds the figures of a dashboard, gathered in one summary: four headline metrics with their
 * earlier values, sales by month and by day, amounts by store and recent sales. Amounts are plain
 * numbers here, so text has to be converted before it goes in.
 */
export interface DashboardMetric {
  /**
   * Null is kept apart from 0, which is a real figure.
   */
  value: number | null;
  /** The earlier figure that `value` is compared with. */
  previous: number | null;
}

export interface MonthlySalesPoint {
  label: string;
  ym: string;
  amount: number;
}

export interface DailySalesPoint {
  label: string;
  date: string;
  amount: number;
}

export interface StoreSalesShare {
  storeId: number;
  storeName: string;
  amount: number;
}

export interface RecentSale {
  saleId: number;
  receiptNo: string;
  items: string;
  method: string;
  status: string;
  createdAt: string;
  total: number;
}

export interface StoreDashboardSummary {
  stats: {
    todaySales: DashboardMetric;
    itemsSold: DashboardMetric;
    profit: DashboardMetric;
    lowStock: DashboardMetric;
  };
  salesOverview: {
    monthly: MonthlySalesPoint[];
    daily30: DailySalesPoint[];
  };
  salesByStore: StoreSalesShare[];
  recentSales: RecentSale[];
  generatedAt: string | null;
}
