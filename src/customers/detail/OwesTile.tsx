import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Caps, FittingText, fonts, Icon, SurfaceCard, tintedBorder, useGlass } from '../../ui';

interface Props {
  /** Whose debt it is, where the screen doesn't say. */
  name?: string;
  label?: string;
  value: string;
  hint?: string | null;
  children?: ReactNode;
}

/** A customer's debt, to be read at arm's length. */
export function OwesTile({ name, label = 'Owes', value, hint, children }: Props) {
  const glass = useGlass();
  return (
    <SurfaceCard
      style={[
        styles.tile,
        { backgroundColor: glass.warningSoftBg, borderColor: tintedBorder(glass.warningSoftFg) },
      ]}
    >
      {name ? (
        <Text numberOfLines={1} style={[styles.name, { color: glass.titleColor }]}>
          {name}
        </Text>
      ) : null}
      <View style={styles.head}>
        <Icon name="cash-clock" size={18} color={glass.warningSoftFg} />
        <Caps>{label}</Caps>
      </View>
      <FittingText style={[styles.value, { color: glass.warningSoftFg }]}>{value}</FittingText>
      {hint ? <Text style={{ color: glass.mutedFg }}>{hint}</Text> : null}
      {children}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  tile: { gap: 4 },
  name: { fontFamily: fonts.bold, fontSize: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { fontFamily: fonts.headingBold, fontSize: 28 },
});
