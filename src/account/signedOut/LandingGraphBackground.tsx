/*
 * Draws a faint grid, a chart line with a fading area below it, and two soft glows as one SVG.
 * Everything is worked out from the given width and height, so the same curve fits a screen of any
 * shape. The memo spares that work when the parent renders again with the same size and style.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, {
  Circle,
  Defs,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { gridLines } from '../../ui';

const ACCENT = '#00A6FF';

/** Fractions of the width and height. The ends lie outside, so that the line crosses the whole picture. */
const POINTS = [
  [-0.02, 0.73],
  [0.13, 0.7],
  [0.28, 0.72],
  [0.43, 0.64],
  [0.57, 0.66],
  [0.72, 0.56],
  [0.87, 0.58],
  [1.02, 0.47],
] as const;

/**
 * Dots take their places from POINTS by index, so a point inserted before one of them moves it
 * along the line. Their x serves as the React key and must differ from dot to dot.
 */
const DOTS = [
  { point: POINTS[3], radius: 3 },
  { point: POINTS[5], radius: 3 },
  { point: POINTS[7], radius: 3.4 },
];

type Props = { width: number; height: number; style?: StyleProp<ViewStyle> };

/** A grid with a rising chart. Decoration: it shows no figures. */
export const LandingGraphBackground = memo(function LandingGraphBackground({
  width,
  height,
  style,
}: Props) {
  // Each piece opens with its own M, so the pieces can be joined without a separator. At a height
  // of 800, x = 40 gives "M40 0V800".
  const grid = [
    ...gridLines(width).map((x) => `M${x} 0V${height}`),
    ...gridLines(height).map((y) => `M0 ${y}H${width}`),
  ].join('');
  // At 400 by 800 the first two points give about "M-8 584L52 560".
  const line = `M${POINTS.map(([x, y]) => `${x * width} ${y * height}`).join('L')}`;
  // The ids tie each gradient to the rectangle it fills. Centres are in pixels, hence
  // userSpaceOnUse below: at 400 by 800 the upper glow sits at about (368, 16) with a radius of
  // 240.
  const glows = [
    { id: 'upperGlow', color: ACCENT, opacity: 0.42, x: 0.92 * width, y: 0.02 * height },
    { id: 'lowerGlow', color: '#3B82F6', opacity: 0.24, x: -0.05 * width, y: 0.72 * height },
  ];
  // The area continues the line to both bottom corners, 4 pixels beyond each side, and closes: at
  // 400 by 800 it adds "L404 800L-4 800Z". The glows come last and so tint the grid and the line
  // as well.
  return (
    <View
      style={[styles.behind, style]}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
        <Defs>
          <LinearGradient id="underLine" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={ACCENT} stopOpacity={0.28} />
            <Stop offset="1" stopColor={ACCENT} stopOpacity={0} />
          </LinearGradient>
          {glows.map(({ id, color, opacity, x, y }) => (
            <RadialGradient
              key={id}
              id={id}
              gradientUnits="userSpaceOnUse"
              cx={x}
              cy={y}
              r={0.6 * width}
            >
              <Stop offset="0" stopColor={color} stopOpacity={opacity} />
              <Stop offset="1" stopColor={color} stopOpacity={0} />
            </RadialGradient>
          ))}
        </Defs>
        <Path d={grid} stroke="#FFFFFF" strokeOpacity={0.04} strokeWidth={1} />
        <Path d={`${line}L${width + 4} ${height}L-4 ${height}Z`} fill="url(#underLine)" />
        <Path
          d={line}
          fill="none"
          stroke={ACCENT}
          strokeOpacity={0.85}
          strokeWidth={2.4}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        {DOTS.map(({ point: [x, y], radius }) => (
          <Circle key={x} cx={x * width} cy={y * height} r={radius} fill={ACCENT} />
        ))}
        {glows.map(({ id }) => (
          <Rect key={id} width={width} height={height} fill={`url(#${id})`} />
        ))}
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ behind: { pointerEvents: 'none' } });
