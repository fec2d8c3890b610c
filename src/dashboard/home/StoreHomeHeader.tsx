/*
 * Draws the top bar of the home: a menu button, the store's name with its place below, and a
 * button to leave the store. Name and place come from the open store, which may be absent, so each
 * read of it allows for that. Leaving goes through a question first, and only a clear yes reaches
 * exitStore.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { systemAlert } from '../../platform/alert';
import { useOpenStore } from '../../state/openStore';
import { lostByLeaving, useExitStore } from '../../stores/useExitStore';
import { fonts, IconButton, Strong, useGlass, useStoreMenu } from '../../ui';

/** Names the open store, between the way into its menu and the way out of it. */
export function StoreHomeHeader() {
  const glass = useGlass();
  const { top } = useSafeAreaInsets();
  const store = useOpenStore();
  // Takes the first of the three that is neither null nor undefined. With none of them, the filter
  // further down drops the gap, so the line reads "Open" without a leading dot.
  const place = store?.storeLocation ?? store?.storeAddress ?? store?.storeArea;
  const { openMenu } = useStoreMenu();
  const { exitStore } = useExitStore();

  // lostByLeaving() is called at the press and not at render, so the warning is put together when
  // the question is asked. Its text is glued straight onto the question mark.
  const askToExit = async () => {
    const choice = await systemAlert({
      title: 'Exit Store',
      message: `Leave ${store?.storeName || 'this store'} and return to your stores?${lostByLeaving()}`,
      choices: [
        { key: 'cancel', label: 'Cancel' },
        { key: 'exit', label: 'Exit Store', destructive: true },
      ],
    });
    // Any answer but 'exit' leaves the store open.
    if (choice === 'exit') exitStore();
  };

  return (
    <View style={[styles.header, { paddingTop: top + 8 }]}>
      <IconButton
        icon="menu"
        iconColor={glass.titleColor}
        accessibilityLabel="Menu"
        onPress={openMenu}
      />
      <View style={styles.texts}>
        <Strong accessibilityRole="header" numberOfLines={1} style={styles.name}>
          {store?.storeName}
        </Strong>
        <View style={styles.place}>
          <View style={styles.openDot} />
          <Text numberOfLines={1} style={[styles.placeText, { color: glass.mutedFg }]}>
            {[place, 'Open'].filter(Boolean).join(' · ')}
          </Text>
        </View>
      </View>
      <IconButton
        icon="exit-to-app"
        iconColor={glass.titleColor}
        accessibilityLabel="Exit Store"
        onPress={askToExit}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, paddingBottom: 8 },
  texts: { flex: 1, alignItems: 'center', gap: 2 },
  name: { fontFamily: fonts.heading, fontSize: 17 },
  place: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  openDot: { width: 7, height: 7, borderRadius: 4, backgroundColor: '#16B364' },
  placeText: { fontFamily: fonts.medium, fontSize: 12, flexShrink: 1 },
});
