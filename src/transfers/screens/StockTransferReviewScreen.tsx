import { StyleSheet } from 'react-native';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import type { StockTransfer } from '../../state/records';
import {
  FormScreen,
  judgeSent,
  Muted,
  quantityOrDash,
  Screen,
  SoftActionButton,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useHardwareBack,
  useSending,
} from '../../ui';
import { buildPayload, isSentAgain, mapApiErrors } from '../sending/draftRules';
import { PreviewLineRow, SummaryRow } from '../sending/PreviewCards';
import { StepCaption, TransferRouteStrip, WarningBox } from '../sending/stepParts';
import {
  afterRefusal,
  afterSuccess,
  asTried,
  getDraft,
  isSameTransfer,
  setDraft,
  useTransferDraft,
} from '../sending/transferDraft';
import { forgetAnswered, keepUnanswered } from '../sending/unansweredTransfer';
import { useStep } from '../sending/useStep';
import { sendCheckText, sentText, TRIED_BEFORE } from '../transferTexts';

const TITLE = 'Check and send';
const NOT_SENT = 'The stock was not transferred.';
const MESSAGE = { ms: 5000 };

const judgeTransfer = (answer: ApiEnvelope<{ stockTransfer: StockTransfer }>) =>
  judgeSent(answer, Boolean(answer.data?.stockTransfer));

/** Step 3 of sending stock: the service's check of it, and the press that sends it. */
export function StockTransferReviewScreen() {
  const navigation = useAppNavigation();
  const { refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const draft = useTransferDraft();
  const { clientReference, preview, notes, result } = draft;
  const sending = useSending({
    things: [`transfer:${clientReference}`],
    stay: 'Sending the transfer, please wait.',
  });
  useHardwareBack(navigation.goBack);
  useStep(preview !== null && result === null);

  const send = () => {
    const sent = getDraft();
    const transfer = async () => {
      await keepUnanswered(sent);
      const answer = await StockTransferService.transfer(storeId, buildPayload(sent, true));
      const outcome = judgeTransfer(answer);
      // Where an earlier try got no answer, that one may have been sent all the same.
      if (outcome === 'done' || (outcome === 'refused' && !sent.tried)) void forgetAnswered(sent);
      return answer;
    };
    void sending.run(transfer, {
      judge: judgeTransfer,
      done: ({ data }) => {
        void refreshStock(storeId);
        setDraft((current) => afterSuccess(current, sent));
        if (!data) return;
        const { stockTransfer } = data;
        if (!sending.inFocus()) showMessage(sentText(stockTransfer, sent.destination), MESSAGE);
        // What was changed since then stays, and shows what was really sent when it is sent itself.
        if (!isSameTransfer(getDraft(), sent)) return;
        setDraft((current) => ({ ...current, result: stockTransfer }));
        return sending.leave(() => navigation.replace('StockTransferDoneScreen'));
      },
      refused: (answer) => {
        setDraft((current) => afterRefusal(current, sent));
        const isHere = sending.inFocus();
        const toldElsewhere = (reason: string) =>
          `The stock was not transferred to ${sent.destination?.storeName}. ${reason}`.trim();
        if (answer.httpStatus !== 400) {
          return isHere
            ? apiErrorText(answer, 'The stock was not transferred. Please try again.')
            : toldElsewhere(apiErrorText(answer, ''));
        }
        const problems = mapApiErrors(answer, sent.lines, NOT_SENT);
        // By now the user may be preparing another one, to which they say nothing.
        setDraft((current) =>
          isSameTransfer(current, sent) ? { ...current, ...problems, preview: null } : current,
        );
        void sending.leave(navigation.goBack);
        return isHere ? null : toldElsewhere(problems.generalErrors[0] ?? '');
      },
      lost: {
        again:
          'Could not reach the server. Check your connection and try again — it will not send the stock twice.',
      },
      unclear: () => {
        setDraft((current) => (isSameTransfer(current, sent) ? asTried(current) : current));
        // The stock may have left, and the till must not sell it again. The next press needn't wait for it.
        void refreshStock(storeId);
      },
      log: 'Failed to transfer stock',
    });
  };

  if (!preview) return <Screen title={TITLE} onBackPress={navigation.goBack} />;
  const isAgain = isSentAgain(draft);
  const { fromStore, toStore, totals, lines, warnings = [] } = preview;
  return (
    <FormScreen title={TITLE} onBackPress={navigation.goBack} backDisabled={sending.keepsUser}>
      <TransferRouteStrip from={fromStore.storeName} to={toStore.storeName} />
      <StepCaption step={3} text="Check the transfer, then send it" />
      <SurfaceCard style={styles.summary}>
        <SummaryRow label="From" value={fromStore.storeName} />
        <SummaryRow label="To" value={toStore.storeName} />
        <SummaryRow label="Items" value={totals.lines} />
        <SummaryRow label="Total units" value={quantityOrDash(totals.quantity)} />
        {notes.trim() ? <SummaryRow label="Notes" value={notes.trim()} /> : null}
      </SurfaceCard>
      <WarningBox messages={[...new Set(warnings)]} />
      {lines.map((line) => (
        <PreviewLineRow key={line.index} line={line} showStock={!isAgain} />
      ))}
      <Muted style={styles.check}>
        {isAgain ? TRIED_BEFORE : sendCheckText(totals.lines, totals.quantity, toStore.storeName)}
      </Muted>
      <SoftActionButton
        icon="swap-horizontal"
        size="lg"
        label={sending.busy ? 'Sending…' : 'Send'}
        busy={sending.busy}
        onPress={send}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 6 },
  check: { textAlign: 'center', marginVertical: 12 },
});
