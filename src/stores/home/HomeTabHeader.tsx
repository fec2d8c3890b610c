import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { UpdateAvailableStrip } from '../../appUpdate/UpdateAvailableStrip';
import { ScreenHeader } from '../../ui';
import { storeListStyles } from '../lists/StoreList';

/** Heads a tab of stores, in line with the cards under it. */
export function HomeTabHeader(header: ComponentProps<typeof ScreenHeader>) {
  return (
    <View style={storeListStyles.column}>
      <ScreenHeader {...header} />
      <UpdateAvailableStrip style={styles.strip} />
    </View>
  );
}

const styles = StyleSheet.create({ strip: { marginHorizontal: 16, marginBottom: 8 } });
