import { useEffect, useMemo, useState } from 'react';
import { itemsById } from '../../items/businessItem';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { IncomingTransfer } from '../../server/services/payloads';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import { endDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { refusals, showMessage, useAppNavigation, useDraft, useSending } from '../../ui';
import { SOME_LINES_NEED_FIXING } from '../sending/draftRules';
import { IN_TRANSIT, receivedText, rejectedText } from '../transferTexts';
import {
  linesAsSaid,
  receiveLineProblems,
  receivingDraft,
  type SaidOfLines,
  type TransferReceiveLine,
  toAcceptPayload,
} from './receiveLines';
import { receiveRefusal } from './receiveRefusal';

const NOTHING_SAID: { said: SaidOfLines } = { said: {} };

/** The screen reads the transfer again. */
const LOOK_HERE = 'see whether it still waits here';

/** What the user says of an incoming transfer, and the one save that accepts or rejects it. */
export function useReceiving(
  { stockTransfer, businessItems, taxProfile }: IncomingTransfer,
  reload: () => Promise<void>,
) {
  const { goBack } = useAppNavigation();
  const { refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const { stockTransferId, stockTransferReference, stockTransferStatus, fromStoreName } =
    stockTransfer;
  const saving = useSending({
    things: [`transfer:${stockTransferId}`],
    stay: 'Saving, please wait.',
    inPlace: true,
  });
  const [isAccepting, setIsAccepting] = useState(false);
  const draftName = receivingDraft(stockTransfer);
  const draft = useDraft(draftName, NOTHING_SAID);
  const { said } = draft.values;
  const lines = useMemo(() => linesAsSaid(stockTransfer.lines, said), [stockTransfer, said]);
  const [serverTexts, setServerTexts] = useState<ReadonlyMap<number, string[]>>(new Map());
  const [showsProblems, setShowsProblems] = useState(false);
  const byId = useMemo(() => itemsById(businessItems), [businessItems]);
  const problems = useMemo(
    () => receiveLineProblems(lines, stockTransfer.lines, byId),
    [lines, stockTransfer, byId],
  );

  // Also for one that turns out to have been handled elsewhere.
  useEffect(() => {
    if (stockTransferStatus !== IN_TRANSIT) store.dispatch(endDraft(draftName));
  }, [stockTransferStatus, draftName]);

  /** Nobody waits for this transfer any more. */
  const leaveWith = async (notice: string) => {
    showMessage(notice, { ms: 5000 });
    await saving.leave(goBack);
    store.dispatch(endDraft(draftName));
  };
  const lookAgain = () => {
    void refreshStock(storeId);
    return reload();
  };

  const change = (index: number, changes: Partial<TransferReceiveLine>) => {
    const id = stockTransfer.lines[index]?.stockTransferItemId;
    const before = draft.latest().said;
    if (id) draft.change({ said: { ...before, [id]: { ...before[id], ...changes } } });
    setServerTexts((current) => new Map([...current].filter(([place]) => place !== index)));
  };

  /** Says what is wrong, or leaves when there is nothing left to do here. */
  const refused =
    (fallback: string, ofLinesAlone: (answer: ApiEnvelope) => string | null) =>
    (answer: ApiEnvelope) => {
      const { leave, text, byLine } = receiveRefusal(answer, fallback);
      setServerTexts(byLine);
      if (!leave) return text ?? ofLinesAlone(answer);
      // Handled already, perhaps by an earlier press whose answer was lost: the stock may have moved.
      void refreshStock(storeId);
      void leaveWith(text ?? fallback);
      return null;
    };

  const refuse = () => {
    refusals.tell();
    showMessage(SOME_LINES_NEED_FIXING);
  };

  const accept = () => {
    setShowsProblems(true);
    saving.closeProblem();
    if (problems.size > 0) return refuse();
    setIsAccepting(true);
    const body = toAcceptPayload(lines, stockTransfer.lines, taxProfile);
    void saving.run(() => StockTransferService.accept(storeId, stockTransferId, body), {
      done: () => {
        void refreshStock(storeId);
        return leaveWith(receivedText(stockTransferReference));
      },
      refused: refused('Could not accept the transfer.', () => {
        refuse();
        return null;
      }),
      lost: { happened: 'The transfer has been accepted', look: LOOK_HERE },
      lookAgain,
      log: 'Failed to accept the transfer',
    });
  };

  const reject = (reason: string) => {
    const fallback = 'Could not reject the transfer.';
    setIsAccepting(false);
    void saving.run(() => StockTransferService.reject(storeId, stockTransferId, reason), {
      done: () => leaveWith(rejectedText(stockTransferReference, fromStoreName)),
      refused: refused(fallback, (answer) => apiErrorText(answer, fallback)),
      lost: { happened: 'The transfer has been rejected', look: LOOK_HERE },
      lookAgain,
      log: 'Failed to reject the transfer',
    });
  };

  return {
    lines,
    byId,
    change,
    problemsOf: (index: number) => (showsProblems && problems.get(index)) || {},
    serverTextsOf: (index: number) => serverTexts.get(index) ?? [],
    saving,
    accepting: saving.busy && isAccepting,
    accept,
    reject,
  };
}
