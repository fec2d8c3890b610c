import { memo } from 'react';
import {
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useGlass } from '../theme';

const STEP = 26;

/** The multiples of the grid's step that lie inside the given length. */
export const gridLines = (length: number): number[] =>
  Array.from({ length: Math.max(0, Math.ceil(length / STEP) - 1) }, (_, i) => (i + 1) * STEP);

/** One path for the whole grid: a view per line would cost a cheap phone dozens of layers. */
const gridPath = (width: number, height: number): string =>
  [
    ...gridLines(width).map((x) => `M${x} 0V${height}`),
    ...gridLines(height).map((y) => `M0 ${y}H${width}`),
  ].join('');

export const GridBackground = memo(function GridBackground({
  style,
}: {
  style?: StyleProp<ViewStyle>;
}) {
  const { width, height } = useWindowDimensions();
  const { dark } = useGlass();
  return (
    <View
      style={[StyleSheet.absoluteFill, styles.behind, style]}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Svg width={width} height={height}>
        <Path
          d={gridPath(width, height)}
          stroke={dark ? 'rgba(255,255,255,0.01)' : 'rgba(15,23,42,0.04)'}
          strokeWidth={1}
        />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ behind: { overflow: 'hidden', pointerEvents: 'none' } });
