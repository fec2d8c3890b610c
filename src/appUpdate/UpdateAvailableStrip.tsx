/*
 * Draws a tappable row that opens an optional update. It reads the decision that AppUpdateGate's
 * watch puts into the store, and goes away by itself when that changes to another kind.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon, Text, TouchableRipple } from 'react-native-paper';
import { useAppSelector } from '../state/store';
import { fonts, GlassCard, tintedBorder, useGlass } from '../ui';
import { openUpdate } from './checkForUpdate';
import { versionPhrase } from './updateTexts';

/** Keeps an optional update in reach on the home screens, also after "Later". */
export function UpdateAvailableStrip({ style }: { style?: StyleProp<ViewStyle> }) {
  // Only the decision is read, not popupVisible: hiding the dialog must leave this row in place.
  const decision = useAppSelector((state) => state.appUpdate.decision);
  const { primarySoftBg, primarySoftFg: color } = useGlass();
  // A forced update has its own page over the whole app, so the row is for optional ones alone.
  if (decision.kind !== 'optional') return null;
  const title = `${versionPhrase(decision.latestVersion)} is available`;
  return (
    <GlassCard bg={primarySoftBg} borderColor={tintedBorder(color)} style={style}>
      <TouchableRipple
        accessibilityRole="button"
        accessibilityLabel={`${title}. Update`}
        onPress={() => void openUpdate(decision.target)}
      >
        <View style={styles.row}>
          <Icon source="cellphone-arrow-down" size={22} color={color} />
          <View style={styles.texts}>
            <Text style={{ color, fontFamily: fonts.bold }}>{title}</Text>
            <Text variant="bodySmall" style={{ color }}>
              Get the latest fixes and features
            </Text>
          </View>
          <Text style={{ color, fontFamily: fonts.bold }}>Update</Text>
          <Icon source="chevron-right" size={20} color={color} />
        </View>
      </TouchableRipple>
    </GlassCard>
  );
}

/**
 * The texts take the width left over, which keeps "Update" and the arrow at the right edge and
 * lets a long title wrap.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14 },
  texts: { flex: 1 },
});
