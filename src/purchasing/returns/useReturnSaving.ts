import { refreshStockWhenSaved } from '../../items/stockRefresh';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { PurchasesReturnService } from '../../server/services/PurchasesReturnService';
import type { RecordId } from '../../state/ids';
import { addPurchasesReturn } from '../../state/slices/purchasesReturnsSlice';
import { doneWhen, hideMessage, showMessage, useWrite } from '../../ui';
import { dropWhileSending } from '../dropWhileSending';
import { RETURN_FAILED, RETURN_MADE, type ReturnAnswer } from './returnAnswers';

interface ReturnSaving {
  /** Whether an answer says that the return is made. */
  isMade: (answer: ReturnAnswer) => boolean;
  /** Keeps the user on the screen by this text while the return is on its way. */
  stay?: string;
}

interface Outcomes {
  made: () => void;
  refused: (answer: ReturnAnswer) => unknown;
  /** Without an answer; gets the text that says so. */
  failed: (text: string) => void;
  /** Closes the screen some time after the success. */
  close: () => void;
  closeAfterMs: number;
}

const sendOne = dropWhileSending();

/** Sends returns to suppliers, one at a time. */
export function useReturnSaving({ isMade, stay }: ReturnSaving) {
  const { loadPurchases, loadPurchasesReturns, refreshStock } = useAppDataLoader();
  const { busy, run, leave } = useWrite({ stay });

  const save = (storeId: RecordId, body: object, outcomes: Outcomes) => {
    // What kept an earlier press from saving would cover what comes of this one.
    hideMessage();
    const keep = (answer: ReturnAnswer) => {
      refreshStockWhenSaved(answer, storeId, refreshStock);
      const { purchasesReturn } = answer.data ?? {};
      if (purchasesReturn) dispatchForStore(storeId, addPurchasesReturn(purchasesReturn));
      outcomes.made();
      loadPurchases(storeId).catch(() => {});
      showMessage(RETURN_MADE);
    };
    /** A return has no id that would keep it from being recorded twice, but the lists show whether it was. */
    const lookWhetherMade = () => {
      loadPurchasesReturns(storeId).catch(() => {});
      loadPurchases(storeId).catch(() => {});
    };
    sendOne((settled) =>
      run<ReturnAnswer>(() => PurchasesReturnService.makePurchasesReturn(storeId, body), {
        judge: doneWhen(isMade),
        done: async (answer) => {
          keep(answer);
          settled();
          await leave(outcomes.close, outcomes.closeAfterMs);
        },
        refused: async (answer) => {
          // An answer may call itself a success and an error at once: then the stock may have changed.
          refreshStockWhenSaved(answer, storeId, refreshStock);
          if ((answer.httpStatus ?? 0) >= 500) lookWhetherMade();
          await outcomes.refused(answer);
        },
        unknown: (error) => {
          logFailure('Could not save the return', error);
          outcomes.failed(RETURN_FAILED);
          lookWhetherMade();
        },
        late: keep,
      }),
    );
  };
  return { busy, save };
}
