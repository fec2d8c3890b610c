import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { useAppAccessControl } from '../state/accessRights';
import { useCurrency, useOpenStoreId } from '../state/openStore';
import type { Shift } from '../state/records';
import { useAppSelector } from '../state/store';
import { Button, fonts, Icon, useGlass, useNetworkStatus, withOpacity } from '../ui';
import { CloseShiftDialog } from './counting/CashCountDialog';
import { DrawerTransactionDialog } from './drawer/DrawerTransactionDialog';
import { useDrawerRights } from './drawer/useDrawerRights';
import { OpenShiftDialog } from './OpenShiftDialog';
import { canCloseShift } from './shiftRules';
import { shiftSummaryLine } from './shiftTexts';
import { isMissingFrom } from './unsentSales';
import { useFreshCurrentShift, useRunsShifts } from './useFreshCurrentShift';

/** The user's own shift in the open store, and what can be done with it. Only for those who run shifts. */
export function ShiftStatusBar({ style }: { style?: StyleProp<ViewStyle> }) {
  const mustOpenShift = useAppSelector((state) => state.shifts.mustOpenShift === true);
  return useRunsShifts() ? <OwnShift style={style} mustOpenShift={mustOpenShift} /> : null;
}

type OpenDialog = { kind: 'open' } | { kind: 'drawer' | 'close'; shift: Shift };

function OwnShift({
  style,
  mustOpenShift,
}: {
  style?: StyleProp<ViewStyle>;
  mustOpenShift: boolean;
}) {
  const glass = useGlass();
  const { canUserDo } = useAppAccessControl();
  const shift = useAppSelector((state) => state.shifts.currentShift);
  const isLoaded = useAppSelector((state) => state.shifts.currentShiftLoaded);
  const { isOffline } = useNetworkStatus();
  const currency = useCurrency();
  const userId = useAppSelector((state) => state.auth.user?.id);
  // The dialog keeps the shift it was opened with while the current one changes, as closing it does.
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const closeDialog = () => setDialog(null);

  useFreshCurrentShift();

  const { canPayIn, canPayOut } = useDrawerRights(shift);
  const mayClose =
    !isOffline &&
    canCloseShift(shift, userId, {
      canClose: canUserDo('shift.close'),
      canManage: false,
      mustOpenShift,
    });
  const storeId = useOpenStoreId();
  const unsent = useAppSelector(({ offline }) =>
    shift ? offline.rows.filter((row) => isMissingFrom(shift, storeId, row)).length : 0,
  );
  const text = shift
    ? [shiftSummaryLine(shift, currency), ...(unsent > 0 ? [`${unsent} unsent`] : [])].join(' · ')
    : isLoaded
      ? 'No open shift'
      : isOffline
        ? 'Shifts need internet'
        : 'Checking your shift…';

  return (
    <View
      style={[
        styles.bar,
        {
          backgroundColor: glass.surface,
          borderColor: shift ? withOpacity(glass.primarySoftFg, 0.5) : glass.surfaceBorder,
        },
        style,
      ]}
    >
      <View style={styles.state}>
        <Icon
          name={shift ? 'clock-check-outline' : 'clock-outline'}
          size={20}
          color={shift ? glass.primarySoftFg : glass.mutedFg}
        />
        <Text
          numberOfLines={2}
          style={[styles.text, { color: shift ? glass.titleColor : glass.mutedFg }]}
        >
          {text}
        </Text>
      </View>
      <View style={styles.buttons}>
        {shift && (canPayIn || canPayOut) ? (
          <Button compact onPress={() => setDialog({ kind: 'drawer', shift })}>
            Drawer
          </Button>
        ) : null}
        {shift && mayClose ? (
          <Button compact onPress={() => setDialog({ kind: 'close', shift })}>
            Close shift
          </Button>
        ) : null}
        {!shift && isLoaded && !isOffline ? (
          <Button compact mode="contained-tonal" onPress={() => setDialog({ kind: 'open' })}>
            Open shift
          </Button>
        ) : null}
      </View>
      <OpenShiftDialog visible={dialog?.kind === 'open'} onDismiss={closeDialog} />
      {dialog?.kind === 'drawer' ? (
        <DrawerTransactionDialog visible shift={dialog.shift} onDismiss={closeDialog} />
      ) : null}
      {dialog?.kind === 'close' ? (
        <CloseShiftDialog visible shift={dialog.shift} onDismiss={closeDialog} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // The buttons take a line of their own where the text leaves them no room.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 4,
    marginHorizontal: 16,
    marginBottom: 8,
    minHeight: 48,
  },
  state: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 10, paddingVertical: 4 },
  text: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: 'row', marginLeft: 'auto' },
});
