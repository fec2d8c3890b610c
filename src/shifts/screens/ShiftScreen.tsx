import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ShiftService } from '../../server/services/ShiftService';
import { useAppAccessControl } from '../../state/accessRights';
import { sameAsTexts } from '../../state/ids';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { Shift, ShiftSale } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  DetailRow,
  EmptyState,
  FormScreen,
  InfoBanner,
  Muted,
  NOT_REACHED,
  paddedId,
  RecordSummary,
  readData,
  SectionTitle,
  SoftActionButton,
  StatusPill,
  SurfaceCard,
  useAppNavigation,
  useGlass,
  useHardwareBack,
  useNetworkStatus,
  useReading,
  useRouteParams,
} from '../../ui';
import { CloseShiftDialog, CountShiftDialog } from '../counting/CashCountDialog';
import { ShiftSaleRow } from '../details/ShiftSaleRow';
import { cashDetails, type Detail, noteDetails, salesDetails } from '../details/shiftDetails';
import { DrawerTransactionDialog } from '../drawer/DrawerTransactionDialog';
import { DrawerTransactionList } from '../drawer/DrawerTransactionList';
import { useDrawerRights, useManagesShifts } from '../drawer/useDrawerRights';
import { ShiftStatePill } from '../ShiftStatePill';
import { awaitsCount, canCloseShift, isShiftOpen, mayCountShift } from '../shiftRules';
import {
  cashierOf,
  durationLabel,
  NOT_COUNTED_TEXT,
  shiftIcon,
  shiftStateLabel,
} from '../shiftTexts';
import { areGoingOut, isMissingFrom, useSalesOnPhone } from '../unsentSales';

/** One shift in full, and what can still be done with it. */
export function ShiftScreen() {
  const { shiftId } = useRouteParams('ShiftScreen');
  const navigation = useAppNavigation();
  useHardwareBack(navigation.goBack);
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  const listed = useAppSelector((state) =>
    state.shifts.shifts.find((shift) => sameAsTexts(shift.shiftId, shiftId)),
  );
  // What the list knew shows at once; from then on the screen follows its own answers.
  const [first] = useState(listed);
  const missing = useSalesOnPhone().filter((row) => first && isMissingFrom(first, storeId, row));
  const mayAsk = !isOffline && storeId !== undefined;
  const reading = useReading<{ shift: Shift; sales?: ShiftSale[] }>({
    // Sales that waited on the phone can reach the shift while it is shown.
    question: mayAsk ? `${storeId}:${shiftId}:${areGoingOut(missing)}` : null,
    failure: 'Could not load the shift',
    read: async () => {
      const answer = await ShiftService.getShift(storeId ?? 0, shiftId);
      const isWhole = answer.success === true && Boolean(answer.data?.shift);
      const data = readData({ ...answer, success: isWhole }, 'Could not load this shift.');
      return { ...data, sales: data.sales ?? [] };
    },
  });
  const reload = () => {
    if (mayAsk) void reading.reload();
  };
  const shift = reading.data?.shift ?? first;
  const sales = reading.data?.sales;
  const loading = reading.loading && mayAsk;
  const error =
    reading.error === NOT_REACHED
      ? 'Could not load this shift. Check your connection and try again.'
      : reading.error;

  return (
    <FormScreen
      title="Shift"
      onBackPress={navigation.goBack}
      actions={[{ icon: 'refresh', label: 'Refresh', onPress: reload }]}
    >
      {isOffline ? (
        <InfoBanner icon="wifi-off">You're offline. Shifts need internet.</InfoBanner>
      ) : error ? (
        <InfoBanner icon="alert-circle-outline" variant="danger">
          {error}
        </InfoBanner>
      ) : null}
      {shift ? (
        <ShiftDetails
          shift={shift}
          sales={sales}
          loading={loading}
          lacksSales={missing.length > 0}
          onChanged={(changed) => {
            reading.replace({ shift: changed, sales });
            // Its sales may not have come yet, and closing it brings the last ones.
            if (reading.loading || reading.error || !isShiftOpen(changed)) reload();
          }}
        />
      ) : (
        <EmptyState
          icon="clock-outline"
          text={loading ? 'Loading the shift…' : 'This shift could not be shown.'}
        />
      )}
    </FormScreen>
  );
}

interface ShiftDetailsProps {
  shift: Shift;
  /** Undefined until they have been read. */
  sales: ShiftSale[] | undefined;
  loading: boolean;
  /** Some of its sales are still on this phone. */
  lacksSales: boolean;
  onChanged: (shift: Shift) => void;
}

function ShiftDetails({ shift, sales, loading, lacksSales, onChanged }: ShiftDetailsProps) {
  const glass = useGlass();
  const currency = useCurrency();
  return (
    <>
      <RecordSummary
        icon={shiftIcon(shift)}
        code={`Shift • ${paddedId(shift.shiftId)}`}
        title={cashierOf(shift)}
      >
        <View style={styles.pills}>
          <ShiftStatePill shift={shift} label={stateText(shift)} />
          {awaitsCount(shift) ? (
            <StatusPill icon="cash-remove" variant="pending" label={NOT_COUNTED_TEXT} />
          ) : null}
        </View>
      </RecordSummary>
      <Section title="Cash" details={cashDetails(shift, currency, glass, lacksSales)} />
      <SectionTitle>Pay ins and pay outs</SectionTitle>
      <SurfaceCard>
        <DrawerTransactionList transactions={shift.drawerTransactions ?? []} currency={currency} />
      </SurfaceCard>
      <Section title="Sales" details={salesDetails(shift, currency)} />
      <Section title="Notes" details={noteDetails(shift)} />
      <ShiftActions shift={shift} onChanged={onChanged} />
      <SectionTitle>
        {`Sales in this shift${sales?.length ? ` • ${sales.length}` : ''}`}
      </SectionTitle>
      <SurfaceCard>
        {!sales?.length ? (
          <Muted>{emptyText(sales !== undefined, loading)}</Muted>
        ) : (
          sales.map((sale, place) => (
            <ShiftSaleRow key={sale.saleId} sale={sale} currency={currency} first={place === 0} />
          ))
        )}
      </SurfaceCard>
    </>
  );
}

function emptyText(isRead: boolean, loading: boolean): string {
  if (loading) return 'Loading…';
  return isRead ? 'No sales in this shift yet.' : "The sales haven't been read yet.";
}

function stateText(shift: Shift): string {
  if (isShiftOpen(shift)) return `Open for ${durationLabel(shift.durationMinutes)}`;
  return shift.shiftAutoClosed === true
    ? shiftStateLabel(shift)
    : `Closed after ${durationLabel(shift.durationMinutes)}`;
}

function Section({ title, details }: { title: string; details: Detail[] }) {
  if (details.length === 0) return null;
  return (
    <>
      <SectionTitle>{title}</SectionTitle>
      <SurfaceCard style={styles.rows}>
        {details.map((detail, place) => (
          <DetailRow key={detail.label} {...detail} divider={place > 0} />
        ))}
      </SurfaceCard>
    </>
  );
}

function ShiftActions({ shift, onChanged }: Pick<ShiftDetailsProps, 'shift' | 'onChanged'>) {
  const userId = useAppSelector((state) => state.auth.user?.id);
  const online = useAppSelector((state) => !state.offline.isOffline);
  const { canManage, mustOpenShift } = useAppSelector((state) => state.shifts);
  const { canUserDo } = useAppAccessControl();
  const { canPayIn, canPayOut } = useDrawerRights(shift);
  const isManager = useManagesShifts();
  const [dialog, setDialog] = useState<'drawer' | 'close' | 'count' | null>(null);
  const closeDialog = () => setDialog(null);
  const canClose = canUserDo('shift.close');
  const mayClose = online && canCloseShift(shift, userId, { canClose, canManage, mustOpenShift });
  return (
    <View style={styles.actions}>
      {canPayIn || canPayOut ? (
        <SoftActionButton
          variant="ghost"
          icon="cash-register"
          label="Drawer"
          onPress={() => setDialog('drawer')}
        />
      ) : null}
      {mayClose ? (
        <SoftActionButton icon="clock-end" label="Close shift" onPress={() => setDialog('close')} />
      ) : null}
      {online && mayCountShift(shift, isManager) ? (
        <SoftActionButton icon="cash-check" label="Count cash" onPress={() => setDialog('count')} />
      ) : null}
      <DrawerTransactionDialog
        visible={dialog === 'drawer'}
        shift={shift}
        onSaved={onChanged}
        onDismiss={closeDialog}
      />
      <CloseShiftDialog
        visible={dialog === 'close'}
        shift={shift}
        onClosed={onChanged}
        onDismiss={closeDialog}
      />
      <CountShiftDialog
        visible={dialog === 'count'}
        shift={shift}
        onCounted={onChanged}
        onDismiss={closeDialog}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingVertical: 4 },
  rows: { paddingVertical: 6 },
  actions: { gap: 10, marginTop: 4, marginBottom: 16 },
});
