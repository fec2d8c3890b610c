/*
 * Shows one entry of the sync log as a card: the record, the operation, the time and a pill for
 * how it went. A result message, when there is one, follows in a tinted box.
 */
import { StyleSheet, View } from 'react-native';
import type { ZraSyncLogEntry } from '../../state/records';
import {
  Caps,
  localDateTimeText,
  Muted,
  StatusPill,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../ui';

const PILLS = {
  success: { icon: 'check', label: 'Synced', variant: 'success' },
  failed: { icon: 'close', label: 'Failed', variant: 'danger' },
} as const;

const PENDING = { icon: 'clock-outline', label: 'Pending', variant: 'pending' } as const;

/** One record that went to the tax authority, and what came back. */
export function SyncLogCard({ entry }: { entry: ZraSyncLogEntry }) {
  const glass = useGlass();
  // The box depends on the message alone, so a code without a message isn't shown. Code '12' with
  // the message 'Busy' reads '[12] Busy'; without a code the brackets go too.
  const { status, resultCode, resultMessage } = entry;
  // A status other than these two, also one that this app doesn't know, counts as pending. The
  // comparison also narrows the type, so that PILLS can be indexed by it.
  const pill = status === 'success' || status === 'failed' ? PILLS[status] : PENDING;
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <Strong numberOfLines={1}>
            {entry.entityType} #{entry.entityId}
          </Strong>
          <Caps>{entry.zraOperation}</Caps>
          <Muted style={styles.small}>{localDateTimeText(entry.createdAt)}</Muted>
        </View>
        <StatusPill {...pill} />
      </View>
      {resultMessage ? (
        <View style={[styles.result, { backgroundColor: glass.dangerSoftBg }]}>
          <Muted color={glass.dangerSoftFg} style={styles.small}>
            {resultCode ? `[${resultCode}] ` : ''}
            {resultMessage}
          </Muted>
        </View>
      ) : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  texts: { flex: 1, gap: 3 },
  small: { fontSize: 12.5, lineHeight: 18 },
  result: { borderRadius: 12, padding: 10 },
});
