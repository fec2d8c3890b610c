import { usePreventRemove } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { startChoice } from '../../customers/saleCustomer';
import { unsentDebts } from '../../customers/useOwing';
import { refreshStockAfterSale } from '../../items/stockRefresh';
import {
  holdForCancelledSale,
  lookForCancelledSales,
  noteCancelledCart,
} from '../../offline/cancelledSales/nextSale';
import { isZraStore } from '../../offline/offlineSales';
import { whileSameUser } from '../../offline/sameUser';
import { withDebts } from '../../offline/waitingDebts';
import { logFailure } from '../../platform/log';
import { currentShiftCopies } from '../../server/loader/currentShift';
import { owesAskedFor } from '../../server/loader/customerOwes';
import { readOnceRested } from '../../server/loader/keeper';
import { anotherStoreIsOpen } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import {
  isShiftRequiredRefusal,
  type ShiftCheckInput,
  shiftHoldForSale,
} from '../../shifts/shiftBeforeSale';
import type { SaleItem, Store } from '../../state/records';
import { addSale } from '../../state/slices/saleSlice';
import { store as appStore } from '../../state/store';
import {
  everyLineHasQuantity,
  hideMessage,
  QUANTITY_MISSING_ON_A_LINE,
  showMessage,
  useAppNavigation,
  useIsMounted,
  useLive,
} from '../../ui';
import { takeOutSold } from '../cart/saleDraft';
import { printingAppLauncher } from '../printing/printingAppLauncher';
import { saleErrorText } from '../sending/refusalText';
import type { SaleSendResult } from '../sending/submission';
import { cancelHeldSale, retryHeldSale, submitSale } from '../sending/submitSale';
import { type SaleCompletion, submissionOf, tellOfSale } from './completion';
import { holdLines, useEarlierSale } from './earlierSale';
import { onAccountAmount, paymentProblem } from './salePayment';
import { saleSendBlocked } from './saleSummary';
import type { Payment } from './usePayment';

type Step = 'editing' | 'checking' | 'sending';

/** The sale from the press of Complete Sale to the next one. */
export function useSaleCompletion(payment: Payment, shiftCheck: ShiftCheckInput, store: Store) {
  const navigation = useAppNavigation();
  const { loadSales, loadCurrentShift, refreshStock } = useAppDataLoader();
  const [step, goTo, stepNow] = useLive<Step>('editing');
  const [heldSaleId, setHeldSaleId, heldNow] = useLive<string | null>(null);
  const [completion, setCompletion] = useState<SaleCompletion | null>(null);
  const [openingShift, setOpeningShift] = useState(false);
  const sent = useRef<Pick<SaleCompletion, 'payment' | 'form'> | null>(null);
  const isMounted = useIsMounted();
  const { storeId } = store;

  const isSelling = useCallback(() => stepNow.current !== 'editing', [stepNow]);
  const isBeingSold = useEarlierSale(payment.lines, isSelling, setHeldSaleId);
  const blocked =
    isBeingSold ||
    saleSendBlocked({
      needsCustomer: payment.needsCustomer,
      completed: completion !== null,
      zraOffline: shiftCheck.isOffline && isZraStore(store),
      held: heldSaleId !== null,
      itemCount: payment.lines.length,
    });

  // The shift check can take seconds, in which the cashier may pay another way: what is on the screen
  // when it ends is what gets sold.
  const latest = useRef(payment);
  useLayoutEffect(() => {
    latest.current = payment;
  });

  usePreventRemove(step !== 'editing' || heldSaleId !== null, ({ data }) => {
    const reason = reasonToStay(stepNow.current, heldNow.current);
    if (reason) showMessage(reason);
    else navigation.dispatch(data.action);
  });

  async function holdForSale() {
    // First, as the cashier may be told of the cancelled sale while the shift is being checked.
    const hold = isZraStore(store) ? await holdForCancelledSale(storeId) : null;
    return (
      hold ??
      shiftHoldForSale(shiftCheck, {
        loadFromApi: () => loadCurrentShift(storeId),
        readDeviceCopy: () => currentShiftCopies.read(storeId),
        isOfflineNow: () => appStore.getState().offline.isOffline,
      })
    );
  }

  async function completeSale() {
    if (blocked || stepNow.current !== 'editing') return;
    hideMessage();
    goTo('checking');
    const isSameUser = whileSameUser();
    const hold = await holdForSale().finally(() => goTo('editing'));
    // The session has ended, and the cart with it, or the screen has: nobody saw this sale being made.
    if (!isSameUser() || !isMounted()) return;
    if (hold) {
      showMessage(hold.text);
      if (hold.askToOpen) setOpeningShift(true);
      return;
    }
    const problem = everyLineHasQuantity(latest.current.lines)
      ? paymentProblem(latest.current)
      : QUANTITY_MISSING_ON_A_LINE;
    if (problem) {
      showMessage(problem);
    } else if (latest.current.needsProvider && !latest.current.provider) {
      payment.askForProvider();
      showMessage('Pick the mobile money provider the customer paid with.');
    } else {
      const { saleItems } = appStore.getState().newSaleDataSlice;
      await send(
        saleItems,
        () => {
          const { submission, snapshot } = submissionOf(latest.current);
          // Whoever is still being added would be shown as its customer without being it.
          startChoice();
          sent.current = { payment: snapshot, form: latest.current };
          return submitSale(submission);
        },
        'An error occurred while saving the sale!',
      );
    }
  }

  async function retry() {
    const { current: id } = heldNow;
    if (id === null || stepNow.current !== 'editing') return;
    const row = appStore.getState().offline.rows.find(({ clientSaleId }) => clientSaleId === id);
    await send(row?.body.saleItems ?? latest.current.lines, () => retryHeldSale(id, store));
  }

  async function send(
    lines: SaleItem[],
    trySale: () => Promise<SaleSendResult>,
    failureText?: string,
  ) {
    const isSameUser = whileSameUser();
    const wasSentBefore = heldNow.current !== null;
    goTo('sending');
    const letGo = holdLines(lines);
    try {
      const sending = trySale();
      const { customer, paid = 0, total = 0 } = sent.current?.payment ?? {};
      const owes = owesAskedFor(storeId, customer?.customerId);
      const outcome = await sending;
      if (outcome.kind === 'sent')
        outcome.customerOwes = owes.withoutUnsent(
          outcome.customerOwes,
          onAccountAmount(paid, total),
        );
      if (isSameUser()) handleOutcome(outcome, lines, (now) => owes.changed(now, wasSentBefore));
    } catch (error) {
      logFailure('The sale could not be sent', error);
      if (failureText && isSameUser()) showMessage(failureText);
    } finally {
      letGo();
      goTo('editing');
    }
  }

  function handleOutcome(
    outcome: SaleSendResult,
    lines: SaleItem[],
    owesNow: (owes: string | null) => void,
  ) {
    // The session ended during a long send. The next store's cart and lists are not this sale's.
    if (anotherStoreIsOpen(storeId)) return;
    // "Sending the sale, please wait." is over.
    hideMessage();
    aside(() => refreshStockAfterSale(outcome.kind, store, refreshStock));
    switch (outcome.kind) {
      case 'refused':
        showMessage(saleErrorText(outcome, 'Could not make the sale. Please try again.'));
        if (heldNow.current !== null) void lookForCancelledSales(storeId);
        setHeldSaleId(null);
        if (isShiftRequiredRefusal(outcome.errors)) {
          void loadCurrentShift(storeId);
          setOpeningShift(true);
        }
        break;
      case 'not-saved':
        showMessage(outcome.message);
        break;
      case 'zra-no-answer':
        setHeldSaleId(outcome.clientSaleId);
        break;
      case 'sent':
        aside(() => appStore.dispatch(addSale(outcome.sale)));
        aside(() => owesNow(outcome.customerOwes));
        complete(outcome, lines);
        break;
      case 'queued':
        complete(outcome, lines);
        break;
    }
  }

  function complete(
    outcome: Extract<SaleSendResult, { kind: 'sent' | 'queued' }>,
    lines: SaleItem[],
  ) {
    Keyboard.dismiss();
    const buyer = sent.current?.payment.customer;
    const unsent = buyer ? unsentDebts(storeId, buyer.customerId) : [];
    const completion = sent.current && {
      ...sent.current,
      sale: outcome.sale,
      queued: outcome.kind === 'queued',
      customerOwes: outcome.kind === 'sent' ? withDebts(outcome.customerOwes, unsent) : null,
      canPrint: printingAppLauncher.isPrinterAppInstalled(),
    };
    if (isMounted() && completion) setCompletion(completion);
    else tellOfSale(outcome.kind === 'queued', completion, store.storeCurrency ?? '');
    takeOutSold(lines);
    setHeldSaleId(null);
    readOnceRested(storeId, loadSales);
  }

  async function cancelHeld() {
    const { current: id } = heldNow;
    if (id === null || stepNow.current !== 'editing') return;
    // Keeps "Try again" from sending what is being given up.
    goTo('sending');
    try {
      await cancelHeldSale(id);
      noteCancelledCart(id);
      void lookForCancelledSales(storeId);
      void refreshStock(storeId);
      setHeldSaleId(null);
      showMessage('Sale cancelled. The cart is kept.');
    } catch (error) {
      logFailure('Could not cancel the held sale', error);
    } finally {
      goTo('editing');
    }
  }

  return {
    checking: step === 'checking',
    sending: step === 'sending',
    blocked,
    heldSaleId,
    completion,
    openingShift,
    setOpeningShift,
    completeSale,
    retry,
    cancelHeld,
    newSale() {
      setCompletion(null);
      navigation.goBack();
    },
  };
}

function reasonToStay(step: Step, heldSaleId: string | null): string | null {
  if (step === 'checking') return 'Checking your shift, please wait.';
  if (step === 'sending') return 'Sending the sale, please wait.';
  return heldSaleId === null ? null : 'Choose Try again or Cancel first.';
}

/** The sale is made by now. Nothing around it may stand between the cashier and an empty cart. */
function aside(work: () => unknown) {
  try {
    work();
  } catch (error) {
    logFailure('A step after the sale failed', error);
  }
}
