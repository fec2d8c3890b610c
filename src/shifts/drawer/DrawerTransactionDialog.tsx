/*
 * Lets the user record and delete pay ins and pay outs of one shift, and shows its cash and its
 * list of them. Saving and deleting both go through `change` of useShiftChange, which gets the
 * request, the texts and a test that tells from a shift whether the work has been done. The shift
 * it returns feeds the sum, the rights and the list. `lastSent` remembers an untouched entry
 * between tries, so that a repeated save first looks whether the earlier one arrived. A finished
 * save raises `saved.count`, which mounts an empty form.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { DrawerRequest } from '../../server/services/payloads';
import { ShiftService } from '../../server/services/ShiftService';
import { finiteNumber } from '../../state/money';
import { useOpenStore } from '../../state/openStore';
import type { DrawerTransaction, Shift } from '../../state/records';
import {
  Button,
  ConfirmDialog,
  DialogBody,
  FieldError,
  InfoBanner,
  KeyboardAwareDialog,
  Muted,
  minusFirstMoney,
  OutdatedNotice,
  SectionTitle,
  type Sending,
  Strong,
  showMessage,
  useGlass,
  useNetworkStatus,
  useSending,
} from '../../ui';
import { isCashHidden } from '../shiftRules';
import { closedShiftNotice } from '../shiftTexts';
import { readShift } from '../shiftWrites';
import { useShiftChange } from '../useShiftChange';
import { DrawerEntry } from './DrawerEntry';
import { DrawerTransactionList } from './DrawerTransactionList';
import { arrivalOf, type DrawerDirection, SHOP_EXPENSE } from './drawerRules';
import { useDrawerRights } from './useDrawerRights';

interface DrawerTransactionDialogProps {
  visible: boolean;
  shift: Shift | null;
  onDismiss: () => void;
  /** Gets each newer shift that the service gives meanwhile. */
  onSaved?: (shift: Shift) => void;
}

/** Pays cash into and out of the drawer of a shift. */
export function DrawerTransactionDialog({ visible, shift, ...rest }: DrawerTransactionDialogProps) {
  // Closing unmounts the content, and the key does the same for another shift, so no typed entry,
  // question or `lastSent` carries over.
  return visible && shift ? <OpenDrawer key={shift.shiftId} given={shift} {...rest} /> : null;
}

/**
 * Both saving and deleting hand this over for a lost answer, to send the user to the list.
 */
const LOOK = 'look at the pay ins and pay outs';

const tell = (text: string) => showMessage(text, { ms: 2000, action: null });

/**
 * Anything but 'in' counts as a pay out.
 */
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
  const { loadExpenses } = useAppDataLoader();
  const sending = useSending({ things: [`drawer:${given.shiftId}`], inPlace: true });
  const { busy } = sending;
  // From here on use this `shift` rather than `given`, which is only the starting point and may be
  // older.
  const { shift, loading, isOutdated, unsure, problem, forget, change } = useShiftChange({
    given,
    storeId: store?.storeId,
    sending,
    onNewer: onSaved,
  });
  const { onceOnline, canDelete } = useDrawerRights(shift);
  // The rights as if online keep the form in place while the connection is gone, so nothing typed
  // is lost; its Save button is disabled meanwhile. `canDelete` goes by the real state, so offline
  // the rows have no Delete.
  const { canPayIn, canPayOut } = onceOnline;
  const [deleting, setDeleting] = useState<DrawerTransaction | null>(null);
  /** How many entries were saved here, and which way the last one went. */
  const [saved, setSaved] = useState<{ count: number; last: DrawerDirection }>({
    count: 0,
    last: 'in',
  });
  /** The entry that was sent last, and hasn't been touched since. */
  const lastSent = useRef<{ hasArrived?: (shift: Shift) => boolean } | null>(null);
  // A shift without a list is shown like one with an empty list, but `save` passes the raw field
  // on, since arrivalOf must tell the two apart.
  const transactions = shift.drawerTransactions ?? [];
  const currency = store?.storeCurrency ?? '';
  const isHidden = isCashHidden(shift);
  // Null makes the form skip the comparison of a pay out with the drawer, so that a hidden sum
  // isn't revealed by the error and an unsure one doesn't refuse a good entry.
  const cashInDrawer = isHidden || unsure ? null : finiteNumber(shift.shiftExpectedCash);
  const closedNotice = closedShiftNotice(shift);

  const save = async (transaction: DrawerRequest) => {
    if (!store) return;
    const { storeId } = store;
    const { type } = transaction;
    // Set only when the same entry was sent before and hasn't been edited since.
    const sentBefore = lastSent.current?.hasArrived;
    // The first try's test is kept for a repeat, because it knows only the rows from before that
    // try. A new test made from a refreshed list would count the row that has arrived as an old
    // one and miss it.
    const hasArrived = sentBefore ?? arrivalOf(transaction, shift.drawerTransactions);
    const sent = { hasArrived };
    // Compares by identity: an edit sets `lastSent` to null and a later send puts another object
    // there, so either makes this false.
    const showsSent = () => lastSent.current === sent;
    await change({
      send: async () => {
        // Not before: a second press of a double tap gets here without sending.
        lastSent.current = sent;
        // The service may have been slower with the first try than the list that didn't show it yet.
        const newest = sentBefore && (await readShift(storeId, shift.shiftId));
        // If the earlier try turns up in the newest shift, that shift is returned as a success and
        // nothing is recorded twice. A first try, or a shift that couldn't be read, goes on to
        // recording.
        return newest && hasArrived?.(newest)
          ? { success: true, data: { shift: newest } }
          : ShiftService.recordDrawerTransaction(storeId, shift.shiftId, transaction);
      },
      refused: 'Could not save.',
      lost: { happened: `The pay ${type} has been saved`, look: LOOK },
      log: 'Could not save the drawer transaction',
      isDone: hasArrived,
      showsSent,
      done: () => {
        // If the user has edited the form meanwhile, it stays as it is; mounting a new one would
        // throw away what was typed. The message below is shown either way.
        if (showsSent()) {
          lastSent.current = null;
          // The new count is the form's key, and `last` makes the next entry start in the same
          // direction.
          setSaved(({ count }) => ({ count: count + 1, last: type }));
        }
        tell(`Pay ${type} saved`);
      },
    });
    // Runs without looking at how the save ended, since an expense may have been booked even if
    // the answer was lost.
    if (transaction.reason === SHOP_EXPENSE) readAgain(storeId, loadExpenses);
  };

  const remove = async (row: DrawerTransaction) => {
    if (!store) return;
    const { drawerTransactionId: id } = row;
    const what = `pay ${directionOf(row)}` as const;
    // Closes the question only if it is still about this row; one opened meanwhile for another row
    // stays.
    const closeQuestion = () => setDeleting((asked) => (asked === row ? null : asked));
    await change({
      send: () => ShiftService.deleteDrawerTransaction(store.storeId, shift.shiftId, id),
      refused: 'Could not delete.',
      lost: { happened: `The ${what} has been deleted`, look: LOOK },
      log: 'Could not delete the drawer transaction',
      // An empty list passes, as it does after deleting the only row. A shift without a list
      // proves nothing and gives false.
      isDone: ({ drawerTransactions }) =>
        drawerTransactions?.every((other) => other.drawerTransactionId !== id) ?? false,
      unclear: closeQuestion,
      // Swaps the first letter for a capital: "pay in" becomes "Pay in deleted".
      done: () => tell(`P${what.slice(1)} deleted`),
    });
    // Only a row tied to an expense affects the expenses, so other deletions don't read them
    // again.
    if (row.expenseId) readAgain(store.storeId, loadExpenses);
    closeQuestion();
  };

  return (
    <>
      <KeyboardAwareDialog visible onDismiss={onDismiss} sending={sending}>
        <Dialog.Title>Drawer transaction</Dialog.Title>
        <DialogBody>
          {isHidden ? null : (
            <View style={[styles.cash, { backgroundColor: glass.primarySoftBg }]}>
              <Text style={{ color: glass.mutedFg }}>Cash in the drawer now</Text>
              <Strong style={unsure ? styles.noSum : styles.sum}>
                {unsure ?? minusFirstMoney(cashInDrawer, currency)}
              </Strong>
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
              error={problem}
              onChange={() => {
                // An edited entry is a new one, even if it ends up with the same values, so the
                // next save must not be taken for a repeat.
                lastSent.current = null;
                forget();
              }}
              busy={busy}
              onSave={(transaction) => void save(transaction)}
            />
          ) : problem ? (
            <FieldError>{problem}</FieldError>
          ) : null}
          <SectionTitle style={styles.list}>Pay ins and pay outs</SectionTitle>
          {isOutdated ? <OutdatedNotice /> : null}
          {/* Whoever looks here for an entry without an answer must not take an old list for the answer. */}
          {loading ? <Muted>Loading…</Muted> : null}
          {(loading || isOutdated) && transactions.length === 0 ? null : (
            <DrawerTransactionList
              transactions={transactions}
              currency={currency}
              canDelete={canDelete}
              onDelete={(row) => {
                // Leaves `lastSent` alone, unlike an edit: the form is untouched, so saving it
                // again still counts as a repeat.
                forget();
                setDeleting(row);
              }}
              busy={busy}
            />
          )}
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={onDismiss}>Close</Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      {deleting ? (
        <DeleteQuestion
          row={deleting}
          currency={currency}
          sending={sending}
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
  sending: Sending;
  onConfirm: () => void;
  onCancel: () => void;
}

/**
 * The remaining props, `sending` and the two handlers, go on to ConfirmDialog unchanged.
 */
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
  sum: { fontSize: 22, lineHeight: 28 },
  noSum: { lineHeight: 28 },
  list: { marginLeft: 0, marginTop: 20, marginBottom: 2 },
});
