/*
 * Lays a slanted dark gradient and the chart over the whole screen, with the children on top.
 * Later siblings are drawn over earlier ones, so this order matters. The chart gets the window's
 * size because it works out its paths in pixels.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LandingGraphBackground } from './LandingGraphBackground';

/** The dark ground of the signed-out screens, whatever theme the user chose. */
export function AuthBackdrop({ children }: { children?: ReactNode }) {
  const { width, height } = useWindowDimensions();
  return (
    <View style={styles.screen}>
      <LinearGradient
        colors={['#1E293B', '#0B1222']}
        start={{ x: 0.15, y: 0 }}
        end={{ x: 0.85, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <LandingGraphBackground width={width} height={height} style={StyleSheet.absoluteFill} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0B1222', overflow: 'hidden' },
});
