/*
 * Shows a store whose smart invoices are on: a status card, three counts from the zra state, a
 * retry button and the details of its device. Retrying and disabling both go through the one
 * action object that the caller passes in, so they share its busy flags. Disabling is offered only
 * to users who may manage integrations, while the retry appears for whoever looks as long as
 * something is pending.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from 'react-native-paper';
import type { ZraDeviceInfo } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  Button,
  Caps,
  ConfirmDialog,
  localDateText,
  SectionTitle,
  SoftActionButton,
  Strong,
  SurfaceCard,
  useGlass,
  ValueRows,
} from '../../ui';
import { useCanManageIntegrations } from '../integrationRights';
import { StatusCard } from './StatusCard';
import { maskedTpin } from './statusRules';
import type { useSmartInvoiceAction } from './useSmartInvoiceAction';

type Props = { action: ReturnType<typeof useSmartInvoiceAction> };

/** How many sales have reached the tax authority, and which hang. */
export function ActiveStatus({ action }: Props) {
  const glass = useGlass();
  const canManage = useCanManageIntegrations();
  const { syncedCount, pendingCount, failedCount, deviceInfo } = useAppSelector(({ zra }) => zra);
  return (
    <>
      <StatusCard view="active" action={canManage ? <DisableButton action={action} /> : null} />
      <SectionTitle>Sync Overview</SectionTitle>
      <View style={styles.counts}>
        <Count label="Synced" count={syncedCount} color={glass.successSoftFg} />
        <Count label="Pending" count={pendingCount} color={glass.warningSoftFg} />
        <Count label="Failed" count={failedCount} color={glass.dangerSoftFg} />
      </View>
      {pendingCount > 0 ? (
        <SoftActionButton
          icon="refresh"
          label={`Retry Pending (${pendingCount})`}
          variant="ghost"
          busy={action.busy}
          onPress={() => action.run('retryPending')}
          style={{ marginBottom: 12 }}
        />
      ) : null}
      {deviceInfo ? <Device device={deviceInfo} /> : null}
    </>
  );
}

/**
 * Pressing the button only opens the dialog; the request starts when the user confirms there. The
 * button looks at turningOff and not at busy, so a retry that is still sending for minutes doesn't
 * keep anyone from disabling.
 */
function DisableButton({ action }: Props) {
  const { colors } = useTheme();
  const [asks, setAsks] = useState(false);
  return (
    <>
      <Button textColor={colors.error} disabled={action.turningOff} onPress={() => setAsks(true)}>
        Disable
      </Button>
      <ConfirmDialog
        visible={asks}
        title="Disable ZRA Smart Invoice?"
        message={
          'Your sales will no longer be submitted to ZRA while disabled.\n\nYou can re-enable at any time without needing re-approval.'
        }
        confirmLabel="Disable"
        destructive
        onCancel={() => setAsks(false)}
        onConfirm={() => {
          // The dialog closes first because run gives nothing back to wait for; a refusal is told
          // by the hook's own alert.
          setAsks(false);
          action.run('disable');
        }}
      />
    </>
  );
}

/**
 * The cards share the row's width equally, so a long figure shrinks to fit its single line instead
 * of wrapping.
 */
function Count({ label, count, color }: { label: string; count: number; color: string }) {
  return (
    <SurfaceCard style={styles.count}>
      <Strong numberOfLines={1} adjustsFontSizeToFit color={color} style={styles.figure}>
        {count}
      </Strong>
      <Caps>{label}</Caps>
    </SurfaceCard>
  );
}

function Device({ device }: { device: ZraDeviceInfo }) {
  // The TPIN is masked before the dash is filled in: '1234567890' shows as '123XXXXXXX', and a
  // missing or empty one as a dash.
  const rows = [
    { label: 'SDC ID', value: device.sdcId },
    { label: 'MRC Number', value: device.mrcNo },
    { label: 'Branch ID', value: device.bhfId },
    { label: 'TPIN', value: maskedTpin(device.tpin) },
    { label: 'Active since', value: localDateText(device.initializedAt) },
  ];
  return (
    <>
      <SectionTitle>ZRA Device Info</SectionTitle>
      <SurfaceCard>
        <ValueRows rows={rows.map(({ label, value }) => ({ label, value: value || '—' }))} />
      </SurfaceCard>
    </>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: 10 },
  count: { flex: 1, alignItems: 'center', paddingHorizontal: 8, gap: 2 },
  figure: { fontSize: 26 },
});
