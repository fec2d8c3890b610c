import { useMemo, useState } from 'react';
import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { IncomingTransfer } from '../../server/services/payloads';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import { doneWhen, NOT_REACHED, showMessage, useAppNavigation, useWrite } from '../../ui';
import { SOME_LINES_NEED_FIXING } from '../sending/draftRules';
import { itemsById } from '../transferableItems';
import { setTransferNotice } from '../transferNotice';
import { receivedText, rejectedText } from '../transferTexts';
import {
  newReceiveLines,
  receiveLineProblems,
  type TransferReceiveLine,
  toAcceptPayload,
} from './receiveLines';
import { receiveRefusal } from './receiveRefusal';

const judge = doneWhen(({ success }: ApiEnvelope) => success === true);

/** What the user says of an incoming transfer, and the one save that accepts or rejects it. */
export function useReceiving({ stockTransfer, businessItems, taxProfile }: IncomingTransfer) {
  const { goBack } = useAppNavigation();
  const { refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const write = useWrite({ stay: 'Saving, please wait.' });
  const [action, setAction] = useState<'accept' | 'reject'>('accept');
  const [lines, setLines] = useState(() => newReceiveLines(stockTransfer.lines));
  const [serverTexts, setServerTexts] = useState<ReadonlyMap<number, string[]>>(new Map());
  const [showsProblems, setShowsProblems] = useState(false);
  const [acceptError, setAcceptError] = useState<string | null>(null);
  const [rejectError, setRejectError] = useState<string | null>(null);
  const byId = useMemo(() => itemsById(businessItems), [businessItems]);
  const problems = useMemo(
    () => receiveLineProblems(lines, stockTransfer.lines, byId),
    [lines, stockTransfer, byId],
  );
  const { stockTransferId, stockTransferReference, fromStoreName } = stockTransfer;

  const leaveWith = (notice: string) =>
    write.leave(() => {
      setTransferNotice(notice);
      goBack();
    });

  const change = (index: number, changes: Partial<TransferReceiveLine>) => {
    setLines((current) =>
      current.map((line, place) => (place === index ? { ...line, ...changes } : line)),
    );
    setServerTexts((current) => new Map([...current].filter(([place]) => place !== index)));
  };

  const refuse = (answer: ApiEnvelope, fallback: string, stay: (text: string | null) => void) => {
    const refusal = receiveRefusal(answer, fallback);
    if (!refusal.leave) {
      stay(refusal.text);
      return refusal.byLine;
    }
    // Handled already, perhaps by an earlier press whose answer was lost: the stock may have moved.
    void refreshStock(storeId);
    void leaveWith(refusal.text ?? fallback);
    return null;
  };

  const accept = () => {
    if (write.busy) return;
    setShowsProblems(true);
    setAcceptError(null);
    if (problems.size > 0) return showMessage(SOME_LINES_NEED_FIXING);
    setAction('accept');
    const body = toAcceptPayload(lines, stockTransfer.lines, taxProfile);
    const finish = () => {
      void refreshStock(storeId);
      return leaveWith(receivedText(stockTransferReference));
    };
    void write.run(() => StockTransferService.accept(storeId, stockTransferId, body), {
      judge,
      done: finish,
      late: finish,
      refused: (answer) => {
        const byLine = refuse(answer, 'Could not accept the transfer.', (text) => {
          setAcceptError(text);
          showMessage(text ?? SOME_LINES_NEED_FIXING);
        });
        if (byLine) setServerTexts(byLine);
      },
      unknown: (error) => {
        logFailure('Failed to accept the transfer', error);
        setAcceptError(NOT_REACHED);
        showMessage(NOT_REACHED);
      },
    });
  };

  const reject = (reason: string) => {
    setAction('reject');
    setRejectError(null);
    const finish = () => leaveWith(rejectedText(stockTransferReference, fromStoreName));
    void write.run(() => StockTransferService.reject(storeId, stockTransferId, reason), {
      judge,
      done: finish,
      late: finish,
      refused: (answer) => {
        const fallback = 'Could not reject the transfer.';
        refuse(answer, fallback, (text) => setRejectError(text ?? apiErrorText(answer, fallback)));
      },
      unknown: (error) => {
        logFailure('Failed to reject the transfer', error);
        setRejectError(NOT_REACHED);
      },
    });
  };

  return {
    lines,
    byId,
    change,
    problemsOf: (index: number) => (showsProblems && problems.get(index)) || {},
    serverTextsOf: (index: number) => serverTexts.get(index) ?? [],
    acceptError,
    rejectError,
    forgetRejectError: () => setRejectError(null),
    /** What is being saved, if anything. */
    saving: write.busy ? action : null,
    accept,
    reject,
  };
}
