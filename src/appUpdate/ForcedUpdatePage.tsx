/*
 * Shows a full-screen modal that offers nothing but the update. AppUpdateGate renders it while the
 * decision is forced, and it has no state that could hide it. The button hands the target to
 * openUpdate, whose result decides whether the error text appears.
 */
import { useState } from 'react';
import { Modal, ScrollView, StyleSheet } from 'react-native';
import { Icon, Text, useTheme } from 'react-native-paper';
import type { AvailableUpdate } from '../state/records/updateDecision';
import { Button } from '../ui';
import { installedVersion, openUpdate } from './checkForUpdate';
import { versionPhrase, webSiteDomain } from './updateTexts';

/** Covers the app for as long as its version is no longer supported. */
export function ForcedUpdatePage({ latestVersion, target }: AvailableUpdate) {
  const { colors } = useTheme();
  // Set from each attempt's result, so a later attempt that succeeds takes the error text away
  // again.
  const [failed, setFailed] = useState(false);
  // May be empty, in which case the text below leaves the number out.
  const installed = installedVersion();
  // The empty onRequestClose swallows Android's back button; a handler that closed the modal would
  // let users past the demand.
  return (
    <Modal visible animationType="fade" statusBarTranslucent onRequestClose={() => {}}>
      {/* With large letters the button could lie below the screen's edge, and there is no way around it. */}
      <ScrollView
        style={{ backgroundColor: colors.background }}
        contentContainerStyle={styles.page}
      >
        <Icon source="cellphone-arrow-down" size={64} color={colors.primary} />
        <Text variant="headlineSmall" style={styles.centred}>
          Please update Pembra Stores
        </Text>
        <Text variant="bodyLarge" style={styles.centred}>
          {installed ? `This version (${installed})` : 'This version'} is no longer supported.{' '}
          {versionPhrase(latestVersion)} is ready. Update to keep using the app.
        </Text>
        <Text variant="bodyMedium" style={[styles.centred, styles.quiet]}>
          Your data on this phone, including sales waiting to be sent, is kept.
        </Text>
        <Button
          mode="contained"
          icon="download"
          style={styles.button}
          onPress={async () => setFailed(!(await openUpdate(target)))}
        >
          Update now
        </Button>
        {failed && (
          <Text variant="bodySmall" style={[styles.centred, { color: colors.error }]}>
            Could not open the update. Try again, or download the app from {webSiteDomain}.
          </Text>
        )}
      </ScrollView>
    </Modal>
  );
}

/**
 * flexGrow lets the content fill the screen, so that it is centred when short, yet still grow
 * beyond it and scroll when letters are large. A fixed height would cut it off.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  centred: { textAlign: 'center' },
  quiet: { opacity: 0.7 },
  button: { alignSelf: 'stretch' },
});
