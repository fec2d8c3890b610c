/*
 * Shows a store as a card that opens it on a tap, with a menu for its owner to edit or archive it.
 * The two paths hand the store on differently: a tap passes it to startOpening, while the menu
 * makes it the active store and then navigates. Both watch the id of the store being opened, the
 * card to show its spinner and the menu to hold back its actions.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Divider, Menu, Text, useTheme } from 'react-native-paper';
import { systemAlert } from '../../platform/alert';
import { keepActive } from '../../state/activeRecord';
import { sameAsNumbers } from '../../state/ids';
import type { Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store as appStore, useAppSelector } from '../../state/store';
import {
  Badge,
  fonts,
  GlassCard,
  IconButton,
  IconTile,
  Pressable,
  pictures,
  Spinner,
  useAppNavigation,
  useBackToClose,
  useGlass,
} from '../../ui';
import { startOpening, useOpeningStoreId } from '../opening/storeOpening';

/** A store in a list. A tap opens it; its owner can also edit and archive it. */
export function PembraStoreCard({ store }: { store: Store }) {
  const glass = useGlass();
  const { colors } = useTheme();
  const navigation = useAppNavigation();
  // Offline, only stores with a cached id can be opened. The id is made a number because includes
  // compares strictly: a text '7' would not match a cached 7.
  const needsInternet = useAppSelector(
    ({ offline }) => offline.isOffline && !offline.cachedStoreIds.includes(Number(store.storeId)),
  );
  // The opening id is shared between the cards, so each compares it with its own store to decide
  // whether the spinner is its own.
  const opening = sameAsNumbers(useOpeningStoreId(), store.storeId);
  // An empty type label falls back to the address as well, which ?? would not do. With neither,
  // the line is left out.
  const subtitle = store.storeType?.storeTypeLabel || store.storeAddress;

  // The internet test comes first, so an archived store that isn't cached still explains itself
  // while offline. Otherwise a tap on an archived store does nothing.
  const open = () => {
    if (needsInternet) {
      void systemAlert({
        title: 'Needs internet',
        message: 'Open this store once while online to use it offline.',
      });
    } else if (store.storeStatus !== 'archived') {
      // The navigation is handed over as a callback, so startOpening determines when the booting
      // screen comes up.
      startOpening(store, () => navigation.navigate('StoreBootingScreen'));
    }
  };

  return (
    <GlassCard style={[styles.card, needsInternet && styles.faded]}>
      <View style={styles.row}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={store.storeName}
          accessibilityState={{ busy: opening }}
          onPress={open}
          style={({ pressed }) => [styles.content, pressed && styles.pressed]}
        >
          <IconTile size={64} radius={18}>
            <Image source={pictures.store} resizeMode="contain" alt="" style={styles.picture} />
          </IconTile>
          <View style={styles.texts}>
            <Text style={[styles.name, { color: glass.titleColor }]}>{store.storeName}</Text>
            {needsInternet ? (
              <Text style={[styles.note, { color: glass.mutedFg }]}>
                Open once while online to use offline
              </Text>
            ) : null}
            {subtitle ? (
              <Text numberOfLines={1} style={[styles.subtitle, { color: glass.mutedFg }]}>
                {subtitle}
              </Text>
            ) : null}
            {store.role ? (
              <Badge icon="account-outline" label={store.role} variant="muted" />
            ) : null}
          </View>
        </Pressable>
        {store.role === 'Store Owner' ? <OwnerMenu store={store} /> : null}
      </View>
      {opening ? (
        <View style={styles.opening} accessibilityLiveRegion="polite">
          <Spinner size="small" />
          <Text style={[styles.openingText, { color: colors.primary }]}>Opening store...</Text>
        </View>
      ) : null}
    </GlassCard>
  );
}

/**
 * The card mounts this only where the role is exactly 'Store Owner'. Whether the menu is shown is
 * kept per card, but the check for an opening looks at every store, not just this one.
 */
function OwnerMenu({ store }: { store: Store }) {
  const glass = useGlass();
  const navigation = useAppNavigation();
  const [shown, setShown] = useState(false);
  useBackToClose(shown, () => setShown(false));
  // The form would show, and change, the store that is being opened.
  const storeIsOpening = useOpeningStoreId() !== null;

  // Both menu entries go through here. For an archived store, or during an opening, it returns
  // before anything changes, so the menu stays open.
  const show = (screen: 'EditStoreScreen' | 'ArchiveStoreScreen') => {
    if (store.storeStatus === 'archived' || storeIsOpening) return;
    setShown(false);
    keepActive('store');
    // The navigation carries nothing but the screen's name, so the store reaches the screen as the
    // active one and has to be set before the screen is shown.
    appStore.dispatch(setActiveStore(store));
    navigation.navigate(screen);
  };

  // The same button stands alone while the menu is closed and anchors it while open, so it keeps
  // its place.
  const button = (
    <IconButton
      icon="dots-vertical"
      iconColor={glass.mutedFg}
      accessibilityLabel={`Menu of ${store.storeName}`}
      onPress={() => setShown(true)}
    />
  );
  // The kit's menu never opens again when it is opened right after it was made, so it comes when needed.
  if (!shown) return button;
  // Visible whenever it is rendered: closing goes through shown, which takes the whole menu away
  // and leaves the button.
  return (
    <Menu visible onDismiss={() => setShown(false)} anchor={button}>
      <Menu.Item leadingIcon="pencil" title="Edit" onPress={() => show('EditStoreScreen')} />
      <Divider />
      <Menu.Item leadingIcon="archive" title="Archive" onPress={() => show('ArchiveStoreScreen')} />
    </Menu>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 12 },
  faded: { opacity: 0.5 },
  row: { flexDirection: 'row', alignItems: 'center' },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 14, padding: 14 },
  pressed: { opacity: 0.7 },
  picture: { width: 56, height: 56 },
  texts: { flex: 1, gap: 4 },
  name: { fontFamily: fonts.bold, fontSize: 16 },
  note: { fontFamily: fonts.medium, fontSize: 11 },
  subtitle: { fontFamily: fonts.medium, fontSize: 13 },
  opening: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingBottom: 12,
  },
  openingText: { fontFamily: fonts.semiBold, fontSize: 13 },
});
