import { isSameDay, isSameMonth } from '../../state/calendar';
import type { RecordId } from '../../state/ids';
import type { StoreDashboardSummary, StoreStatistics } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { useToday } from '../../ui';
import { dashboardFor } from './figures';

interface HomeFigures {
  dashboard: StoreDashboardSummary | null;
  statistics: StoreStatistics | null;
  /** False while the month lacks today's sales. */
  isOfToday: boolean;
}

/**
 * What the home may show today. A phone that was left open overnight, or wakes up without a line, still
 * holds the figures of another day.
 */
export function useHomeFigures(storeId: RecordId | undefined): HomeFigures {
  const today = useToday();
  const dashboard = useAppSelector((state) => state.deriziZudire.activeStoreDashboard);
  const statistics = useAppSelector((state) => state.deriziZudire.activeStoreStatistics);
  const isOfThisMonth = statistics && isSameMonth(statistics.askedOn, today);
  return {
    dashboard:
      dashboard && isSameDay(dashboard.askedOn, today) ? dashboardFor(dashboard, storeId) : null,
    statistics: isOfThisMonth
      ? statistics
      : statistics && { totalProducts: statistics.totalProducts },
    isOfToday: statistics !== null && isSameDay(statistics.askedOn, today),
  };
}
