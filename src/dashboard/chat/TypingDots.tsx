/*
 * Shows three pulsing dots while an answer is awaited, read out by screen readers as a single
 * label.
 */
import { useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useGlass } from '../../ui';

const DOTS = [0, 1, 2];

export const TypingDots = () => (
  <View accessible accessibilityLabel="The assistant is writing" style={styles.dots}>
    {DOTS.map((place) => (
      <Dot key={place} place={place} />
    ))}
  </View>
);

function Dot({ place }: { place: number }) {
  const glass = useGlass();
  // Kept in a ref so that a redraw goes on with the same value and does not restart the fade.
  const opacity = useRef(new Animated.Value(0.3)).current;
  useEffect(() => {
    const fade = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 350, useNativeDriver: true });
    // The delay is part of the loop, so one round lasts 700, 850 or 1000 ms depending on the dot.
    const dance = Animated.loop(
      Animated.sequence([Animated.delay(place * 150), fade(1), fade(0.3)]),
    );
    dance.start();
    // Without this the endless loop would run on after the dots are gone.
    return () => dance.stop();
  }, [opacity, place]);
  return <Animated.View style={[styles.dot, { backgroundColor: glass.primarySoftFg, opacity }]} />;
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', gap: 5, paddingVertical: 6 },
  dot: { width: 7, height: 7, borderRadius: 4 },
});
