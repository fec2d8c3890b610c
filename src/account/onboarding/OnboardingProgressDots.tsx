import { StyleSheet, View } from 'react-native';
import { useTheme } from 'react-native-paper';
import { useGlass } from '../../ui';

export function OnboardingProgressDots({ total, current }: { total: number; current: number }) {
  const glass = useGlass();
  const { colors } = useTheme();
  return (
    <View style={styles.row} accessible accessibilityLabel={`Page ${current + 1} of ${total}`}>
      {Array.from({ length: total }, (_, place) => place).map((place) => (
        <View
          key={place}
          style={[
            styles.dot,
            { backgroundColor: glass.iconTileBorder },
            place === current && { width: 22, backgroundColor: colors.primary },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
