/*
 * Draws a rounded pill with an icon and a label, both in the foreground colour of the tone that
 * pillTone gives for the variant.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, type PillVariant, pillTone, useGlass } from '../theme';

type Props = { icon: IconName; label: string; variant?: PillVariant };

export function StatusPill({ icon, label, variant }: Props) {
  const tone = pillTone(useGlass(), variant);
  return (
    <View style={[styles.pill, { backgroundColor: tone.bg, borderColor: tone.border }]}>
      <Icon name={icon} size={14} color={tone.fg} />
      <Text style={[styles.label, { color: tone.fg }]}>{label}</Text>
    </View>
  );
}

/**
 * Sizes are fixed here once; the tone's colours are added at render, so the pill follows the
 * theme.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    borderWidth: 1,
    borderRadius: 999,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  label: { fontFamily: fonts.bold, fontSize: 12, flexShrink: 1 },
});
