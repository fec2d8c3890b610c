import { StyleSheet, View } from 'react-native';
import { useBusinessItemLabels } from '../../items/useBusinessItemLabels';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import type { DashboardMetric, StoreDashboardSummary, StoreStatistics } from '../../state/records';
import {
  cardWidth,
  plainQuantity,
  StatCard,
  type StatCardProps,
  type StoreMenuKey,
  statColumns,
  useGlass,
} from '../../ui';
import { useAccent } from './accents';
import { countDelta, dashboardMoney, deltaChip, lowStockFigure, pctDelta } from './figures';
import type { MenuLink } from './useMenuLink';

interface HomeStatsProps {
  dashboard: StoreDashboardSummary | null;
  statistics: StoreStatistics | null;
  currency: string;
  /** Items that need restocking, as this phone counts them; null until it knows the stock. */
  restockCount: number | null;
  width: number;
  linkTo: MenuLink;
}

interface Stat extends Omit<StatCardProps, 'onPress' | 'style'> {
  shown: boolean;
  opens?: StoreMenuKey;
}

const GAP = 10;

export function HomeStats(props: HomeStatsProps) {
  const { dashboard, statistics, currency, restockCount, width, linkTo } = props;
  const glass = useGlass();
  const blue = useAccent(1);
  const violet = useAccent(2);
  const { pluralTitle } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const seesItems = useAppAccessControl().canUserDo('businessItem.view');

  const today = (metric: DashboardMetric | undefined, write: (value: unknown) => string) =>
    metric && { value: write(metric.value), delta: deltaChip(pctDelta(metric), 'pct') };
  const money = (value: unknown) => dashboardMoney(value, currency);
  const lowStock = lowStockFigure(dashboard, restockCount);
  const lowStockChange =
    dashboard && lowStock.fromApi ? countDelta(dashboard.stats.lowStock) : null;

  const primary = { iconColor: glass.primarySoftFg, tileBg: glass.primarySoftBg };
  const stats: Stat[] = [
    {
      label: "TODAY'S SALES",
      shown: isOwner,
      icon: 'cash-multiple',
      ...primary,
      ...today(dashboard?.stats.todaySales, money),
      opens: 'sales',
    },
    {
      label: 'ITEMS SOLD',
      shown: isOwner,
      icon: 'trending-up',
      iconColor: glass.successSoftFg,
      tileBg: glass.successSoftBg,
      ...today(dashboard?.stats.itemsSold, plainQuantity),
    },
    {
      label: 'PROFIT',
      shown: isOwner,
      icon: 'wallet-outline',
      ...primary,
      ...today(dashboard?.stats.profit, money),
    },
    {
      label: 'LOW STOCK',
      shown: seesItems,
      icon: 'alert-outline',
      iconColor: glass.warningSoftFg,
      tileBg: glass.warningSoftBg,
      value: lowStock.value,
      delta: lowStockChange === null ? null : deltaChip(lowStockChange, 'countInverse'),
      opens: 'stockLevels',
    },
    {
      label: 'SALES THIS MONTH',
      shown: isOwner,
      icon: 'receipt-text-outline',
      iconColor: blue.fg,
      tileBg: blue.bg,
      value: statistics?.totalSalesThisMonth,
      opens: 'sales',
    },
    {
      label: pluralTitle.toUpperCase(),
      shown: seesItems,
      icon: 'package-variant-closed',
      iconColor: violet.fg,
      tileBg: violet.bg,
      value: statistics?.totalProducts,
      opens: 'businessItems',
    },
  ];

  const shown = stats.filter((stat) => stat.shown);
  if (shown.length === 0) return null;
  const cardStyle = [styles.card, { width: cardWidth(width, statColumns(width), GAP) }];
  return (
    <View style={styles.row}>
      {shown.map(({ shown: _, opens, ...stat }) => (
        <StatCard key={stat.label} {...stat} onPress={opens && linkTo(opens)} style={cardStyle} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, marginBottom: 16 },
  card: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
});
