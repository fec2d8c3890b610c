import { View } from 'react-native';
import { ReturnReasonTiles } from '../../sales/returns/ReturnReasonTiles';
import { apiErrorText } from '../../server/envelope';
import { type RecordId, sameAsTexts } from '../../state/ids';
import { linesTotal } from '../../state/money';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { setActivePurchase } from '../../state/slices/purchaseSlice';
import { store, useAppSelector } from '../../state/store';
import {
  BottomBar,
  column,
  FormScrollView,
  groupedMoney,
  Screen,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useDoubleTapGuard,
  useDraft,
  useSending,
} from '../../ui';
import { AmountHead } from '../AmountHead';
import { useActivePurchaseReload } from '../deliveries/useActivePurchaseReload';
import { NO_REASON_PROBLEM } from '../returns/blankReturn';
import { RETURN_FAILED } from '../returns/returnAnswers';
import {
  endReturn,
  NOTHING_CHOSEN,
  NOTHING_TO_RETURN,
  PURCHASES_RETURN_DRAFT,
  startReturn,
} from '../returns/returnDraft';
import { withSentBack } from '../returns/returnLimits';
import { createNewPurchasesReturn, returnThing } from '../returns/returnRecords';
import { TakenFrom } from '../returns/TakenFrom';
import { useReturnSaving } from '../returns/useReturnSaving';
import { useHeld } from '../useHeld';

/** Sends the goods of a return against a purchase back. */
export function CompletePurchasesReturnScreen() {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const storeId = useOpenStore()?.storeId;
  const purchase = useAppSelector((state) => state.purchases.activePurchase);
  const lines = useAppSelector((state) => state.newPurchasesReturnDataSlice.purchasesReturnItems);
  const { values, change, latest } = useDraft(PURCHASES_RETURN_DRAFT, NOTHING_CHOSEN);
  const sending = useSending({ things: [returnThing(storeId, purchase?.purchaseId)] });
  const { busy, leave } = sending;
  const save = useReturnSaving(sending);
  const reloadPurchase = useActivePurchaseReload();
  const refund = useHeld(linesTotal(lines), busy);
  const reason = useHeld(values.returnReason, lines.length === 0);
  // The button lies where Finish was.
  const tapGuard = useDoubleTapGuard();

  const isOf = (id: RecordId) => sameAsTexts(latest().purchaseId, id);
  const complete = () => {
    const { returnReason } = latest();
    if (!returnReason) return showMessage(NO_REASON_PROBLEM);
    if (!purchase || storeId === undefined) return showMessage(RETURN_FAILED);
    if (lines.length === 0) return showMessage(NOTHING_TO_RETURN);
    const { purchaseId, supplierId } = purchase;
    const body = {
      ...createNewPurchasesReturn(),
      supplierId,
      purchaseId,
      purchasesReturnItems: lines,
      storeId,
      returnReason,
    };
    save(storeId, body, {
      chosen: () => {
        const { drafts, newPurchasesReturnDataSlice } = store.getState();
        const { purchasesReturnItems } = newPurchasesReturnDataSlice;
        return [drafts.touched[PURCHASES_RETURN_DRAFT], ...purchasesReturnItems];
      },
      showsSent: () => !isOf(purchaseId) || latest().returnReason === returnReason,
      made: () => {
        // Whoever has left may be at the return of another purchase, or of what is left of this one.
        const { activePurchase } = store.getState().purchases;
        const isOpen = activePurchase && sameAsTexts(activePurchase.purchaseId, purchaseId);
        const left = isOpen && withSentBack(activePurchase, lines, purchase);
        if (left) store.dispatch(setActivePurchase(left));
        if (left && !sending.inFocus()) startReturn(left);
        else if (isOf(purchaseId)) endReturn();
        return leave(() => {
          store.dispatch(setActivePurchase(null));
          navigation.pop(3);
        }, 2000);
      },
      refused: (answer) => {
        // Another phone may have sent some of it back, and the return would go on offering that.
        reloadPurchase().catch(() => {});
        return apiErrorText(answer, RETURN_FAILED);
      },
    });
  };

  return (
    <Screen title="Complete Return" onBackPress={navigation.goBack}>
      <FormScrollView style={{ flex: 1 }} contentContainerStyle={[column, { paddingTop: 8 }]}>
        <AmountHead
          label="Supplier will refund"
          amount={groupedMoney(refund, currency)}
          note="in money or goods of equivalent value"
        />
        <TakenFrom />
        <ReturnReasonTiles value={reason} onChange={(returnReason) => change({ returnReason })} />
      </FormScrollView>
      <BottomBar>
        <View style={tapGuard}>
          <SoftActionButton
            icon="check-bold"
            label="Complete Purchases Return"
            size="lg"
            busy={busy}
            onPress={complete}
          />
        </View>
      </BottomBar>
    </Screen>
  );
}
