/*
 * Tells the user that the store's request was turned down, with the reason passed in and a fixed
 * list of usual causes. Whoever may manage integrations gets a button to the credentials screen;
 * others see a banner in its place.
 */
import { StyleSheet, View } from 'react-native';
import { Caps, Muted, SoftActionButton, useAppNavigation, useGlass } from '../../ui';
import { useCanManageIntegrations } from '../integrationRights';
import { OwnerOnlyBanner } from '../OwnerOnlyBanner';
import { StatusCard } from './StatusCard';

/**
 * Each text is also its React key in the list, so no two may be the same.
 */
const COMMON_REASONS = [
  'Device serial number not yet approved on the ZRA portal',
  'TPIN mismatch with ZRA records',
  'Smart Invoice clearance application still pending',
];

/**
 * An empty reason is treated like null and shows the stock sentence, since the fallback uses ||
 * and not ??.
 */
export function RejectedStatus({ reason }: { reason: string | null }) {
  const glass = useGlass();
  const canManage = useCanManageIntegrations();
  const navigation = useAppNavigation();
  return (
    <>
      <StatusCard view="rejected">
        <Caps>Reason</Caps>
        <View style={[styles.reason, { backgroundColor: glass.dangerSoftBg }]}>
          <Muted color={glass.dangerSoftFg} style={styles.italic}>
            {reason || 'No reason provided.'}
          </Muted>
        </View>
        <Caps>Common reasons</Caps>
        <View>
          {COMMON_REASONS.map((text) => (
            <Muted key={text}>• {text}</Muted>
          ))}
        </View>
      </StatusCard>
      {canManage ? (
        <SoftActionButton
          icon="refresh"
          label="Update Credentials & Re-apply"
          size="lg"
          onPress={() => navigation.navigate('ZraCredentialsScreen')}
        />
      ) : (
        <OwnerOnlyBanner />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  reason: { borderRadius: 12, padding: 12 },
  italic: { fontStyle: 'italic' },
});
