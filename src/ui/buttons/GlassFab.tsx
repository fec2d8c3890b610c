/*
 * Draws a floating button that is a circle with an icon and widens to show its label when
 * `extended`. The label's width has to be known first, so an unseen copy is laid out once and then
 * removed. After that, one animated value drives both the button's width and the label's opacity.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, useGlass } from '../theme';
import { Pressable } from './Pressable';

export const FAB_SIZE = 52;
const WIDENING_MS = 200;
/** The icon with its margins and the gap before the label, then the margin after it. */
const AROUND_LABEL = 60 + 20;

type Props = {
  icon: IconName;
  /**
   * Read out by screen readers as well, so the button has a name even while only its icon shows.
   */
  label: string;
  extended?: boolean;
  onPress: () => void;
  /**
   * Colours the icon and the label; without it both take the theme's title colour.
   */
  color?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function GlassFab({
  icon,
  label,
  extended = false,
  onPress,
  color,
  disabled = false,
  style,
}: Props) {
  const glass = useGlass();
  const { colors } = useTheme();
  // Zero means not measured yet. The width is rounded up, so that a fraction of a point can't cut
  // the label.
  const [labelWidth, setLabelWidth] = useState(0);
  const progress = useRef(new Animated.Value(extended ? 1 : 0)).current;

  // Width is layout, which the native driver can't animate, so this runs in JavaScript. If
  // `extended` changes midway, the next run starts from the width reached.
  useEffect(() => {
    const widening = Animated.timing(progress, {
      toValue: extended ? 1 : 0,
      duration: WIDENING_MS,
      useNativeDriver: false,
    });
    widening.start();
    return () => widening.stop();
  }, [extended, progress]);

  // Stays a circle until the label is measured. A label of 75 then makes the width run from 52 to
  // 75 + 80 = 155.
  const width = labelWidth
    ? progress.interpolate({
        inputRange: [0, 1],
        outputRange: [FAB_SIZE, labelWidth + AROUND_LABEL],
      })
    : FAB_SIZE;
  const labelStyle = [styles.label, { color: color ?? glass.titleColor }];

  return (
    // The ground under the tint keeps the records it floats over from showing through its label.
    <Animated.View
      style={[
        styles.fab,
        { width, backgroundColor: colors.background, borderColor: glass.fabBorder },
        disabled && styles.disabled,
        style,
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        disabled={disabled}
        onPress={onPress}
        style={({ pressed }) => [
          styles.content,
          { backgroundColor: glass.fabBg },
          pressed && styles.pressed,
        ]}
      >
        <Icon name={icon} size={22} color={color ?? glass.titleColor} />
        <Animated.Text numberOfLines={1} style={[labelStyle, styles.shown, { opacity: progress }]}>
          {label}
        </Animated.Text>
      </Pressable>
      {labelWidth ? null : (
        <View style={styles.measure} aria-hidden importantForAccessibility="no-hide-descendants">
          <Animated.Text
            style={labelStyle}
            onLayout={({ nativeEvent }) => setLabelWidth(Math.ceil(nativeEvent.layout.width))}
          >
            {label}
          </Animated.Text>
        </View>
      )}
    </Animated.View>
  );
}

/**
 * The copy for measuring lies in a box 10000 wide, so its text takes its natural width, which the
 * narrow button would not allow. The box lies far to the left, where the button's `overflow` hides
 * it.
 */
const styles = StyleSheet.create({
  fab: {
    height: FAB_SIZE,
    borderRadius: FAB_SIZE / 2,
    borderWidth: 1,
    alignSelf: 'flex-end',
    overflow: 'hidden',
  },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 14 },
  label: { fontFamily: fonts.bold, fontSize: 14 },
  // Never narrower than its text: the button's edge clips it while it widens.
  shown: { marginLeft: 8, flexShrink: 0 },
  measure: {
    position: 'absolute',
    left: -10000,
    width: 10000,
    alignItems: 'flex-start',
    opacity: 0,
    pointerEvents: 'none',
  },
  pressed: { opacity: 0.85 },
  disabled: { opacity: 0.5 },
});
