/*
 * Draws the sales points as a bar chart in SVG. The outer view measures itself first, because the
 * layout needs a width in points; only then is Bars mounted, which has chartLayout turn the points
 * into coordinates and paints them. A turn of the phone runs through the same path and lays the
 * chart out again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Svg, { G, Line, Rect, Text } from 'react-native-svg';
import { fonts, useGlass } from '../../../ui';
import { type ChartPoint, type ChartRange, chartLayout } from './chart';

interface SalesOverviewChartProps {
  points: readonly ChartPoint[];
  range: ChartRange;
  height?: number;
}

export function SalesOverviewChart({ points, range, height = 220 }: SalesOverviewChartProps) {
  // 0 means not measured yet. The view keeps its fixed height meanwhile, so nothing below it jumps
  // when the bars appear. Rounding spares a new render for changes of less than a point.
  const [width, setWidth] = useState(0);
  return (
    <View
      accessible
      accessibilityLabel="Sales overview chart"
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      style={{ height }}
    >
      {width > 0 ? <Bars points={points} range={range} height={height} width={width} /> : null}
    </View>
  );
}

function Bars({
  points,
  range,
  height,
  width,
}: Required<SalesOverviewChartProps> & { width: number }) {
  const glass = useGlass();
  // Bars, grid lines and labels all take their positions from this one call, so they share a
  // scale. It must get the same width and height as the Svg.
  const { bars, gridLines, plotLeft, plotBottom } = chartLayout(points, width, height, range);
  // Corners shrink with thin bars: a width of 12 gives 4, while 30 would give 10 and is held at 6.
  // Without bars it is 0. The first bar speaks for all of them.
  const radius = Math.min(6, (bars[0]?.width ?? 0) / 3);
  // For all bars but the current one, which gets the primary colour. Bars without height aren't
  // drawn, yet keep their label.
  const past = glass.dark ? 'rgba(148,163,184,0.35)' : 'rgba(203,213,225,0.9)';
  const label = { fontSize: 10, fontFamily: fonts.medium, fill: glass.mutedFg };
  return (
    <Svg width={width} height={height}>
      {gridLines.map((line) => (
        <G key={line.y}>
          <Line
            x1={plotLeft}
            x2={width - 8}
            y1={line.y}
            y2={line.y}
            stroke={glass.divider}
            strokeWidth={1}
            strokeDasharray="3 3"
          />
          <Text {...label} x={plotLeft - 6} y={line.y + 4} textAnchor="end">
            {line.label}
          </Text>
        </G>
      ))}
      {bars.map((bar) => (
        <G key={bar.x}>
          {bar.height > 0 ? (
            <Rect
              x={bar.x}
              y={bar.y}
              width={bar.width}
              height={bar.height}
              rx={radius}
              ry={radius}
              fill={bar.current ? glass.primarySoftFg : past}
            />
          ) : null}
          {bar.showLabel ? (
            <Text {...label} x={bar.x + bar.width / 2} y={plotBottom + 16} textAnchor="middle">
              {bar.label}
            </Text>
          ) : null}
        </G>
      ))}
    </Svg>
  );
}
