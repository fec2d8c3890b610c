import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type IconName, IconTile } from '../ui';

/** What a screen is about: an icon with the texts beside it. */
export function TitledTile({ icon, children }: { icon: IconName; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <IconTile icon={icon} />
      <View style={styles.texts}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
