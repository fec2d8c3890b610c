import { useContext, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Switch, Text } from 'react-native-paper';
import { onlyAssists, storesToOpen } from '../../assistants/exclusiveAccess';
import { openInAppBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { settings } from '../../platform/settings';
import { useCloseShiftPrompt } from '../../shifts/leaving/useCloseShiftPrompt';
import { counted } from '../../state/counted';
import { useAppSelector } from '../../state/store';
import {
  FieldLabel,
  fonts,
  GlassCard,
  type IconName,
  PersonPicture,
  PreferencesContext,
  ScreenHeader,
  SettingsRow,
  SoftActionButton,
  Strong,
  SurfaceCard,
  SwitchRow,
  useAppNavigation,
  useGlass,
} from '../../ui';
import { useTwoStepSignIn } from '../emailCodes/useTwoStepSignIn';
import { confirmSignOut, signOut } from '../session/signOut';

const resources: { title: string; icon: IconName; path: string }[] = [
  { title: 'Visit our Website', icon: 'web', path: '/' },
  { title: 'Privacy Policy', icon: 'shield-check-outline', path: '/privacy-policy' },
  { title: 'Refund & Cancellation', icon: 'cash-refund', path: '/refund-cancellation-policy' },
];

async function openPage(path: string): Promise<void> {
  try {
    await openInAppBrowser(settings.webSiteOrigin + path);
  } catch (error) {
    logFailure('Could not open the page', error);
  }
}

/** The Account tab of the signed-in home. */
export function MyAccountScreen() {
  const navigation = useAppNavigation();
  const { isThemeDark, toggleTheme } = useContext(PreferencesContext);
  const twoStep = useTwoStepSignIn();
  const closeShift = useCloseShiftPrompt();
  const { signingOut, startSignOut } = useSignOut(closeShift.confirmShiftClosed);

  return (
    <View style={styles.screen}>
      <View style={styles.column}>
        <ScreenHeader
          title="My Account"
          subtitle="Manage your profile, app and settings"
          icon="account-circle-outline"
          accent="violet"
        />
      </View>
      <ScrollView contentContainerStyle={[styles.column, styles.content]}>
        <ProfileCard />
        {settings.hasWebSite ? (
          <>
            <FieldLabel style={styles.section}>Resources</FieldLabel>
            <SurfaceCard style={styles.group}>
              {resources.map(({ title, icon, path }, place) => (
                <SettingsRow
                  key={path}
                  icon={icon}
                  title={title}
                  divider={place > 0}
                  onPress={() => openPage(path)}
                />
              ))}
            </SurfaceCard>
          </>
        ) : null}
        {twoStep.shown ? (
          <>
            <FieldLabel style={styles.section}>Security</FieldLabel>
            <SurfaceCard>
              <SwitchRow
                icon="email-lock-outline"
                title="Two-step sign-in"
                subtitle="Ask for a code from my email when I sign in on a new device."
                value={twoStep.enabled}
                disabled={twoStep.busy}
                onValueChange={twoStep.toggle}
              />
            </SurfaceCard>
          </>
        ) : null}
        <FieldLabel style={styles.section}>Devices</FieldLabel>
        <SurfaceCard style={styles.group}>
          <SettingsRow
            icon="cellphone-link"
            title="Link a device"
            subtitle="Scan a QR shown on web or desktop"
            onPress={() => navigation.navigate('ScanToLinkScreen')}
          />
          <SettingsRow
            icon="devices"
            title="Linked devices"
            subtitle="View and remove linked devices"
            divider
            onPress={() => navigation.navigate('LinkedDevicesScreen')}
          />
        </SurfaceCard>
        <FieldLabel style={styles.section}>Preferences</FieldLabel>
        <SurfaceCard style={styles.group}>
          <SettingsRow
            icon={isThemeDark ? 'weather-night' : 'weather-sunny'}
            title="Dark Theme"
            subtitle={isThemeDark ? 'Dark mode is on' : 'Light mode is on'}
            right={
              <Switch
                value={isThemeDark}
                onValueChange={toggleTheme}
                accessibilityLabel="Dark Theme"
              />
            }
          />
        </SurfaceCard>
        <SoftActionButton
          variant="danger"
          size="lg"
          icon="logout-variant"
          label="Log out"
          loading={signingOut || closeShift.checking}
          onPress={startSignOut}
          style={styles.logOut}
        />
      </ScrollView>
      {closeShift.closeShiftDialog}
      {twoStep.element}
    </View>
  );
}

/** One sign-out at a time, from the first press until the signed-out screens show. */
function useSignOut(confirmShiftClosed: () => Promise<boolean>) {
  const userId = useAppSelector((state) => state.auth.user?.id);
  const [signingOut, setSigningOut] = useState(false);
  const confirming = useRef(false);

  const startSignOut = async () => {
    if (confirming.current || signingOut) return;
    confirming.current = true;
    const confirmed = await confirmSignOut(userId, confirmShiftClosed);
    if (confirmed) {
      setSigningOut(true);
      await signOut();
    }
    confirming.current = false;
  };

  return { signingOut, startSignOut };
}

function ProfileCard() {
  const glass = useGlass();
  const user = useAppSelector((state) => state.auth.user);
  const storeCount = useAppSelector(({ deriziZudire: { stores, storesImAssisting } }) =>
    onlyAssists(stores, storesImAssisting) ? storesToOpen(storesImAssisting).length : stores.length,
  );
  const firstName = (user?.firstName ?? '').split(' ')[0];
  return (
    <View style={styles.profileFrame}>
      <View style={[styles.blob, styles.upperBlob]} />
      <View style={[styles.blob, styles.lowerBlob]} />
      <GlassCard intensity={50} style={styles.profile}>
        <PersonPicture avatar={user?.avatar} size={64} />
        <View style={styles.profileTexts}>
          <Strong style={styles.name}>{`${firstName} ${user?.lastName ?? ''}`}</Strong>
          <Text style={[styles.detail, { color: glass.mutedFg }]}>{user?.emailAddress}</Text>
          <Text style={[styles.detail, { color: glass.primarySoftFg }]}>
            {counted(storeCount, 'store')}
          </Text>
        </View>
      </GlassCard>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 720, alignSelf: 'center' },
  content: {
    paddingHorizontal: 16,
    paddingTop: 8,
    // Clear of the tab bar that floats over the home's tabs.
    paddingBottom: 120,
  },
  section: { marginTop: 14, marginLeft: 4 },
  group: { paddingVertical: 4 },
  profileFrame: { borderRadius: 20, overflow: 'hidden', marginBottom: 8 },
  profile: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 16 },
  profileTexts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.heading, fontSize: 17 },
  detail: { fontFamily: fonts.medium, fontSize: 13 },
  blob: { position: 'absolute', width: 110, height: 110, borderRadius: 55, pointerEvents: 'none' },
  upperBlob: { top: -40, left: -20, backgroundColor: 'rgba(139,92,246,0.28)' },
  lowerBlob: { bottom: -46, right: -10, backgroundColor: 'rgba(168,85,247,0.22)' },
  logOut: { marginTop: 14 },
});
