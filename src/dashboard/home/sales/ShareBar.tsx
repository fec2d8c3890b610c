import { StyleSheet, View } from 'react-native';
import { useGlass } from '../../../ui';

/** A share of the largest amount, in percent of the track. */
export function ShareBar({ percent, color }: { percent: number; color: string }) {
  const glass = useGlass();
  return (
    <View style={[styles.track, { backgroundColor: glass.divider }]}>
      <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: 8, borderRadius: 4 },
});
