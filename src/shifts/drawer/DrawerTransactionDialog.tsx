import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Dialog, Text } from 'react-native-paper';
import type { ApiEnvelope } from '../../server/envelope';
import type { DrawerRequest } from '../../server/services/payloads';
import { ShiftService } from '../../server/services/ShiftService';
import { finiteNumber } from '../../state/money';
import { useOpenStore } from '../../state/openStore';
import type { DrawerTransaction, Shift } from '../../state/records';
import {
  ConfirmDialog,
  DialogBody,
  FieldError,
  fonts,
  type Happening,
  InfoBanner,
  KeyboardAwareDialog,
  minusFirstMoney,
  SectionTitle,
  showMessage,
  useGlass,
  useNetworkStatus,
  useSending,
} from '../../ui';
import { isCashHidden } from '../shiftRules';
import { closedShiftNotice } from '../shiftTexts';
import { shiftOutcomes } from '../shiftWrites';
import { DrawerEntry } from './DrawerEntry';
import { DrawerTransactionList } from './DrawerTransactionList';
import { type DrawerDirection, hasArrived, type UnansweredEntry } from './drawerRules';
import { useDrawerRights } from './useDrawerRights';
import { useDrawerShift } from './useDrawerShift';

interface DrawerTransactionDialogProps {
  visible: boolean;
  shift: Shift | null;
  onDismiss: () => void;
  /** Gets each newer shift that the service gives meanwhile. */
  onSaved?: (shift: Shift) => void;
}

/** Pays cash into and out of the drawer of a shift. */
export function DrawerTransactionDialog({ visible, shift, ...rest }: DrawerTransactionDialogProps) {
  return visible && shift ? <OpenDrawer key={shift.shiftId} given={shift} {...rest} /> : null;
}

const tell = (text: string) => showMessage(text, { ms: 2000, action: null });

const directionOf = ({ drawerTransactionType }: DrawerTransaction) =>
  drawerTransactionType === 'in' ? 'in' : 'out';

function OpenDrawer({
  given,
  onDismiss,
  onSaved,
}: { given: Shift } & Pick<DrawerTransactionDialogProps, 'onDismiss' | 'onSaved'>) {
  const glass = useGlass();
  const store = useOpenStore();
  const { isOffline } = useNetworkStatus();
  const sending = useSending({ things: [`drawer:${given.shiftId}`], inPlace: true });
  const { busy, keepsUser, closeProblem } = sending;
  const { shift, take, refetch } = useDrawerShift(given, store?.storeId, busy, onSaved);
  const { onceOnline, canDelete } = useDrawerRights(shift);
  const { canPayIn, canPayOut } = onceOnline;
  const error = sending.problem?.text;
  const [deleting, setDeleting] = useState<DrawerTransaction | null>(null);
  const [unanswered, setUnanswered] = useState<UnansweredEntry | null>(null);
  /** How many entries were saved here, and which way the last one went. */
  const [saved, setSaved] = useState<{ count: number; last: DrawerDirection }>({
    count: 0,
    last: 'in',
  });
  const transactions = shift.drawerTransactions ?? [];
  const currency = store?.storeCurrency ?? '';
  const cashInDrawer = isCashHidden(shift) ? null : finiteNumber(shift.shiftExpectedCash);
  const closedNotice = closedShiftNotice(shift);

  const change = (
    send: () => Promise<ApiEnvelope<{ shift: Shift }>>,
    texts: { refused: string; happened: Happening; log: string },
    outcomes: { done: () => void; unclear?: () => void },
  ) =>
    sending.run(send, {
      ...shiftOutcomes({
        done: (changed) => {
          take(changed);
          outcomes.done();
        },
        refused: texts.refused,
        lookAgain: refetch,
      }),
      unclear: outcomes.unclear,
      lost: { happened: texts.happened, look: 'look at the list below' },
      log: texts.log,
    });

  const nextEntry = ({ type }: DrawerRequest) => {
    setUnanswered(null);
    setSaved(({ count }) => ({ count: count + 1, last: type }));
    tell(`Pay ${type} saved`);
  };

  const save = (transaction: DrawerRequest) => {
    if (!store) return;
    void change(
      () => ShiftService.recordDrawerTransaction(store.storeId, shift.shiftId, transaction),
      {
        refused: 'Could not save.',
        happened: `The pay ${transaction.type} has been saved`,
        log: 'Could not save the drawer transaction',
      },
      {
        done: () => nextEntry(transaction),
        unclear: () => setUnanswered({ sent: transaction, before: transactions }),
      },
    );
  };

  const lookForUnanswered = useRef(() => {});
  lookForUnanswered.current = () => {
    if (!unanswered || !hasArrived(unanswered, transactions)) return;
    closeProblem();
    nextEntry(unanswered.sent);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the service has told of the shift
  useEffect(() => lookForUnanswered.current(), [shift, unanswered]);

  const remove = async (row: DrawerTransaction) => {
    if (!store) return;
    await change(
      () =>
        ShiftService.deleteDrawerTransaction(store.storeId, shift.shiftId, row.drawerTransactionId),
      {
        refused: 'Could not delete.',
        happened: `The pay ${directionOf(row)} has been deleted`,
        log: 'Could not delete the drawer transaction',
      },
      { done: () => tell(`Pay ${directionOf(row)} deleted`) },
    );
    setDeleting(null);
  };

  return (
    <>
      <KeyboardAwareDialog visible onDismiss={onDismiss} dismissable={!keepsUser}>
        <Dialog.Title>Drawer transaction</Dialog.Title>
        <DialogBody>
          {cashInDrawer === null ? null : (
            <View style={[styles.cash, { backgroundColor: glass.primarySoftBg }]}>
              <Text style={{ color: glass.mutedFg }}>Cash in the drawer now</Text>
              <Text style={[styles.sum, { color: glass.titleColor }]}>
                {minusFirstMoney(cashInDrawer, currency)}
              </Text>
            </View>
          )}
          {isOffline ? <InfoBanner icon="wifi-off">Shifts need internet</InfoBanner> : null}
          {closedNotice ? (
            <InfoBanner icon="clock-end">{closedNotice}</InfoBanner>
          ) : canPayIn || canPayOut ? (
            <DrawerEntry
              key={saved.count}
              startsWith={saved.last}
              canPayIn={canPayIn}
              canPayOut={canPayOut}
              cashInDrawer={cashInDrawer}
              currency={currency}
              error={error}
              onChange={() => {
                closeProblem();
                setUnanswered(null);
              }}
              busy={busy}
              isOffline={isOffline}
              onSave={save}
            />
          ) : error ? (
            <FieldError>{error}</FieldError>
          ) : null}
          <SectionTitle style={styles.list}>Pay ins and pay outs</SectionTitle>
          <DrawerTransactionList
            transactions={transactions}
            currency={currency}
            canDelete={canDelete}
            onDelete={(row) => {
              closeProblem();
              setDeleting(row);
            }}
            busy={busy}
          />
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={onDismiss} disabled={keepsUser}>
            Close
          </Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      {deleting ? (
        <DeleteQuestion
          row={deleting}
          currency={currency}
          busy={busy}
          keepsUser={keepsUser}
          onConfirm={() => void remove(deleting)}
          onCancel={() => setDeleting(null)}
        />
      ) : null}
    </>
  );
}

interface DeleteQuestionProps {
  row: DrawerTransaction;
  currency: string;
  busy: boolean;
  keepsUser: boolean;
  onConfirm: () => void;
  onCancel: () => void;
}

function DeleteQuestion({ row, currency, ...dialog }: DeleteQuestionProps) {
  const what = `pay ${directionOf(row)}`;
  const sum = minusFirstMoney(row.drawerTransactionAmount, currency);
  const warning = row.expenseId ? ' Its expense is deleted too.' : '';
  return (
    <ConfirmDialog
      visible
      title={`Delete ${what}`}
      message={`Delete this ${what} of ${sum}?${warning}`}
      confirmLabel="Delete"
      destructive
      {...dialog}
    />
  );
}

const styles = StyleSheet.create({
  cash: { borderRadius: 14, padding: 14, marginBottom: 16, gap: 2 },
  sum: { fontFamily: fonts.bold, fontSize: 22 },
  list: { marginLeft: 0, marginTop: 20, marginBottom: 2 },
});
