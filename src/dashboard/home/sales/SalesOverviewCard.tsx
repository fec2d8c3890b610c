/*
 * Shows the store's revenue over a range that the user picks. The chosen range is the only state:
 * the subtitle, the points and the chart all follow from it and from the dashboard, so switching
 * needs no new request.
 */
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { StoreDashboardSummary } from '../../../state/records';
import { Segments, SurfaceCard } from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { CHART_RANGES, type ChartRange, chartIsEmpty, chartRangeText, chartSeries } from './chart';
import { SalesOverviewChart } from './SalesOverviewChart';

interface SalesOverviewCardProps {
  dashboard: StoreDashboardSummary;
  style?: StyleProp<ViewStyle>;
}

export function SalesOverviewCard({ dashboard, style }: SalesOverviewCardProps) {
  // Starts at '12M' each time the card is mounted; the choice isn't stored.
  const [range, setRange] = useState<ChartRange>('12M');
  // The year is read at each render, so a card left open over New Year moves on when it next
  // renders. The range buttons stay in the heading even when there is nothing to draw, so an empty
  // period is no dead end.
  const points = chartSeries(dashboard, range, new Date().getFullYear());
  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader
        title="Sales overview"
        subtitle={`Revenue · ${chartRangeText(range)}`}
        right={<Segments segments={CHART_RANGES} value={range} onChange={setRange} />}
      />
      {chartIsEmpty(points) ? (
        <CardNote room={36}>No sales yet in this period.</CardNote>
      ) : (
        <SalesOverviewChart points={points} range={range} />
      )}
    </SurfaceCard>
  );
}
