import { useState } from 'react';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { refreshStockWhenSaved } from '../../items/stockRefresh';
import { apiErrorText } from '../../server/envelope';
import { readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { PurchaseService } from '../../server/services/PurchaseService';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Purchase, PurchaseItem, StorageCenter } from '../../state/records';
import { setActivePurchase, updatePurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { endingDraft, nextMoneyText, useDraft, useNetworkStatus, useSending } from '../../ui';
import { useHeld } from '../useHeld';
import {
  afterSaveText,
  deliveryLineText,
  RECEIVE_FAILED,
  RECEIVE_LOST_ANSWER,
} from './deliveryTexts';
import { deliveryIds, judgeReceipt, type ReceiveAnswer } from './receipts';
import {
  canSaveReceipt,
  deliveryDraft,
  type ReceivedNow,
  receiptLinesBody,
  receiveAll,
  receiveNothing,
  typedFor,
} from './receivedQuantities';
import { useKeptDelivery } from './useKeptDelivery';

/** What is told once a delivery is saved. */
export interface DeliveryResult {
  title: string;
  lines: string[];
  summary: string;
  center: string | null;
}

interface Delivery {
  texts: ReceivedNow;
  /** The primary one until another is picked. */
  center: StorageCenter | null;
}

const newDelivery = ({ purchaseItems, deliveryStatus }: Purchase): Delivery => ({
  texts: receiveAll(purchaseItems ?? [], deliveryStatus),
  center: null,
});

const begin = (purchase: Purchase, start = newDelivery(purchase)) => ({
  draft: deliveryDraft(purchase),
  start,
});

/** One delivery against a purchase, from what was typed to what became of it. */
export function useReceiveGoods(storeId: RecordId, latest: Purchase) {
  const { loadPurchases, refreshStock } = useAppDataLoader();
  const { isOffline } = useNetworkStatus();
  const { busy, keepsUser, run, problem, closeProblem } = useSending({
    stay: 'Saving the delivery, please wait.',
    inPlace: true,
  });
  // What is still to come may change while the user counts, and what was counted stays.
  const [begun, setBegun] = useState(() => begin(latest));
  const {
    values: { texts, center },
    change,
  } = useDraft(begun.draft, begun.start);
  const centers = useCenterPicker(center);
  const [result, setResult] = useState<DeliveryResult | null>(null);
  const [isUnanswered, setIsUnanswered] = useState(false);
  const isOpen = busy || isUnanswered;
  // A delivery that has been recorded no longer fits into what is still to come, and couldn't be saved again.
  const purchase = useHeld(latest, isOpen);
  const kept = useKeptDelivery(storeId, purchase, {
    isOpen,
    onChecked: (fresh) => setBegun(begin(fresh)),
    // The note may be out of sight, so nothing is filled in that a further press would receive.
    onFound: (fresh) => setBegun(begin(fresh, { texts: receiveNothing(lines), center })),
  });

  const { purchaseId, deliveryStatus: status } = purchase;
  const lines = purchase.purchaseItems ?? [];
  const canSave =
    !isOffline &&
    kept.check === 'done' &&
    !centers.mustPick &&
    canSaveReceipt(lines, texts, status);

  const fill = (next: ReceivedNow) => {
    change({ texts: next });
    closeProblem();
  };

  const received = (answer: ReceiveAnswer) => {
    const saved = answer.data?.purchase;
    if (!saved) return;
    const receipt = answer.data?.receipt;
    refreshStockWhenSaved(answer, storeId, refreshStock);
    dispatchForStore(storeId, updatePurchase(saved));
    const { activePurchase } = store.getState().purchases;
    if (sameAsTexts(activePurchase?.purchaseId, purchaseId))
      store.dispatch(setActivePurchase(saved));
    readAgain(storeId, loadPurchases);
    setResult({
      title: answer.message?.trim() || 'Goods received',
      lines: (receipt?.lines ?? []).map(deliveryLineText),
      summary: afterSaveText(saved.purchaseItems, saved.deliveryStatus),
      center: receipt?.storageCenterName?.trim() || null,
    });
  };

  const save = () => {
    if (!canSave) return;
    const { clientReceiptId } = kept;
    const endDraft = endingDraft(begun.draft);
    const otherCenter = centers.otherCenter?.storageCenterId;
    const send = async () => {
      await deliveryIds.sent(storeId, purchaseId, clientReceiptId);
      const answer = await PurchaseService.receiveGoods(storeId, purchaseId, {
        clientReceiptId,
        lines: receiptLinesBody(lines, texts, status),
        ...(otherCenter !== undefined && { storageCenterId: Number(otherCenter) }),
      });
      deliveryIds.answered(storeId, purchaseId, judgeReceipt(answer));
      return answer;
    };
    void run(send, {
      judge: judgeReceipt,
      done(answer) {
        endDraft();
        received(answer);
      },
      refused: (answer) => {
        setIsUnanswered(false);
        void centers.recheck();
        void kept.reload();
        return apiErrorText(answer, RECEIVE_FAILED);
      },
      lost: { again: RECEIVE_LOST_ANSWER },
      unclear: () => {
        setIsUnanswered(true);
        void refreshStock(storeId);
        readAgain(storeId, loadPurchases);
      },
      log: 'Could not receive the goods',
    });
  };

  return {
    lines,
    status,
    texts,
    type: (line: PurchaseItem, typed: string) =>
      fill({
        ...texts,
        [String(line.purchaseItemId)]: nextMoneyText(typedFor(line, texts), typed),
      }),
    receiveAll: () => fill(receiveAll(lines, status)),
    receiveNothing: () => fill(receiveNothing(lines)),
    centers: {
      ...centers,
      pick: (picked: StorageCenter) => {
        centers.pick(picked);
        change({ center: picked });
        closeProblem();
      },
    },
    kept,
    isOffline,
    busy,
    keepsUser,
    canSave,
    save,
    error: centers.mustPick ? null : problem?.text,
    result,
  };
}

export type ReceiveGoods = ReturnType<typeof useReceiveGoods>;
