import {
  type DrawerContentComponentProps,
  getDrawerStatusFromState,
} from '@react-navigation/drawer';
import { Fragment, useContext } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mayDoOfflineText, offlineUse } from '../../offline/offlineUse';
import { systemAlert } from '../../platform/alert';
import { configuredVersion } from '../../platform/appVersion';
import { outOfReach } from '../../platform/outOfReach';
import type { Store } from '../../state/records';
import { store as appStore } from '../../state/store';
import {
  AppLogo,
  Badge,
  fonts,
  GridBackground,
  Icon,
  type IconName,
  IconTile,
  PreferencesContext,
  Pressable,
  SwitchRow,
  tintedBorder,
  useGlass,
} from '../../ui';
import type { StoreDrawerEntry } from './storeDrawerEntries';

type Props = Pick<DrawerContentComponentProps, 'navigation' | 'state'> & {
  store: Store | null;
  items: readonly StoreDrawerEntry[];
};

export function StoreDrawerContent({ navigation, state, store, items }: Props) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const focusedRoute = state.routes[state.index]?.name;

  const open = ({ route, needsInternet }: StoreDrawerEntry) => {
    if (!needsInternet) {
      // Going to the screen that shows already would leave the menu open.
      return route === focusedRoute ? navigation.closeDrawer() : navigation.navigate(route);
    }
    void systemAlert({
      title: 'Needs internet',
      message: mayDoOfflineText(offlineUse(appStore.getState())),
    });
  };

  return (
    <View
      {...outOfReach(getDrawerStatusFromState(state) === 'closed')}
      style={[styles.drawer, { backgroundColor: colors.background }]}
    >
      <GridBackground />
      <StoreHeader store={store} top={insets.top + 14} />
      <ScrollView contentContainerStyle={styles.list}>
        {items.map((item, index) => (
          <Fragment key={item.route}>
            {item.sectionTitle && item.sectionTitle !== items[index - 1]?.sectionTitle ? (
              <SectionHeading title={item.sectionTitle} />
            ) : null}
            <EntryRow
              entry={item}
              active={!item.needsInternet && item.route === focusedRoute}
              onPress={() => open(item)}
            />
          </Fragment>
        ))}
      </ScrollView>
      <Footer bottom={insets.bottom + 12} />
    </View>
  );
}

function StoreHeader({ store, top }: { store: Store | null; top: number }) {
  const glass = useGlass();
  return (
    <View style={[styles.header, { paddingTop: top, borderBottomColor: glass.divider }]}>
      <IconTile size={52} radius={16}>
        <AppLogo style={styles.logo} />
      </IconTile>
      <View style={styles.storeTexts}>
        <Text numberOfLines={1} style={[styles.storeName, { color: glass.titleColor }]}>
          {store?.storeName}
        </Text>
        {store?.role ? <Badge variant="muted" icon="account-outline" label={store.role} /> : null}
      </View>
    </View>
  );
}

function SectionHeading({ title }: { title: string }) {
  const glass = useGlass();
  return (
    <Text accessibilityRole="header" style={[styles.section, { color: glass.mutedFg }]}>
      {title}
    </Text>
  );
}

interface EntryRowProps {
  entry: StoreDrawerEntry;
  active: boolean;
  onPress: () => void;
}

function EntryRow({ entry, active, onPress }: EntryRowProps) {
  const glass = useGlass();
  const { colors } = useTheme();
  const color = entry.needsInternet
    ? colors.onSurfaceDisabled
    : active
      ? glass.primarySoftFg
      : glass.mutedFg;
  return (
    <Pressable
      role="menuitem"
      aria-current={active ? 'page' : undefined}
      accessibilityLabel={entry.label}
      accessibilityHint={entry.needsInternet ? 'Needs internet' : undefined}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        active && {
          backgroundColor: glass.primarySoftBg,
          borderColor: tintedBorder(glass.primarySoftFg),
        },
        pressed && styles.pressed,
      ]}
    >
      {active ? <View style={[styles.accent, { backgroundColor: glass.primarySoftFg }]} /> : null}
      <IconTile icon={entry.icon as IconName} size={40} radius={12} iconSize={22} color={color} />
      <Text numberOfLines={1} style={[styles.label, { color }, active && styles.activeLabel]}>
        {entry.label}
      </Text>
      {entry.needsInternet ? <Icon name="cloud-off-outline" size={18} color={color} /> : null}
    </Pressable>
  );
}

function Footer({ bottom }: { bottom: number }) {
  const glass = useGlass();
  const { isThemeDark, toggleTheme } = useContext(PreferencesContext);
  return (
    <View style={[styles.footer, { paddingBottom: bottom, borderTopColor: glass.divider }]}>
      <SwitchRow
        icon={isThemeDark ? 'weather-night' : 'weather-sunny'}
        title={isThemeDark ? 'Dark mode' : 'Light mode'}
        label="Dark mode"
        value={isThemeDark}
        onValueChange={toggleTheme}
      />
      <Text style={[styles.version, { color: glass.mutedFg }]}>
        {`Pembra Stores · v${configuredVersion() ?? '1.0.0'}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  drawer: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingBottom: 14,
    borderBottomWidth: 1,
  },
  logo: { width: 36, height: 36 },
  storeTexts: { flex: 1, gap: 4 },
  storeName: { fontFamily: fonts.heading, fontSize: 16 },
  list: { paddingHorizontal: 12, paddingVertical: 8 },
  section: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.8,
    textTransform: 'uppercase',
    marginTop: 14,
    marginBottom: 6,
    marginLeft: 8,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 7,
    paddingRight: 12,
    marginBottom: 2,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'transparent',
    overflow: 'hidden',
  },
  accent: { position: 'absolute', left: 0, top: 12, bottom: 12, width: 3, borderRadius: 2 },
  label: { flex: 1, fontFamily: fonts.medium, fontSize: 14 },
  activeLabel: { fontFamily: fonts.bold },
  pressed: { opacity: 0.7 },
  footer: { borderTopWidth: 1, paddingHorizontal: 20, paddingTop: 10, gap: 6 },
  version: { fontFamily: fonts.regular, fontSize: 11 },
});
