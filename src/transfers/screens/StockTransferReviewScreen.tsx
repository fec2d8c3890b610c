import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import type { StockTransfer } from '../../state/records';
import {
  doneWhen,
  FormScreen,
  judgeOnceOnly,
  Muted,
  Screen,
  SoftActionButton,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useHardwareBack,
  useWrite,
} from '../../ui';
import { buildPayload, mapApiErrors } from '../sending/draftRules';
import { PreviewLineRow, SummaryRow } from '../sending/PreviewCards';
import { StepCaption, TransferRouteStrip, WarningBox } from '../sending/stepParts';
import { getDraft, setDraft, useTransferDraft } from '../sending/transferDraft';
import { formatQty } from '../transferFigures';
import { sendCheckText } from '../transferTexts';

const TITLE = 'Check and send';
const MESSAGE = { ms: 5000 };

/** Step 3 of sending stock: the service's check of it, and the press that sends it. */
export function StockTransferReviewScreen() {
  const navigation = useAppNavigation();
  const { refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const { preview, notes } = useTransferDraft();
  const write = useWrite();
  const goBack = () => {
    if (!write.busy) navigation.goBack();
  };
  useHardwareBack(goBack);

  useEffect(() => {
    if (!getDraft().preview) navigation.goBack();
  }, [navigation]);

  const send = () => {
    const sent = getDraft();
    const finish = ({ data }: { data?: { stockTransfer: StockTransfer } | null }) => {
      void refreshStock(storeId);
      if (!data || getDraft().clientReference !== sent.clientReference) return;
      setDraft((current) => ({ ...current, result: data.stockTransfer }));
      if (write.inFocus()) navigation.replace('StockTransferDoneScreen');
    };
    void write.run(() => StockTransferService.transfer(storeId, buildPayload(sent, true)), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.stockTransfer)),
      done: finish,
      late: finish,
      refused: (answer) => {
        if (judgeOnceOnly(answer) !== 'refused') void refreshStock(storeId);
        if (answer.httpStatus !== 400) {
          const fallback = 'The stock was not transferred. Please try again.';
          return showMessage(apiErrorText(answer, fallback), MESSAGE);
        }
        const problems = mapApiErrors(answer, sent.lines, 'The stock was not transferred.');
        setDraft((current) => ({ ...current, ...problems, preview: null }));
        if (write.inFocus()) navigation.goBack();
      },
      unknown: (error) => {
        logFailure('Failed to transfer stock', error);
        // The stock may have left, and the till must not sell it again.
        void refreshStock(storeId);
        showMessage(
          'Could not reach the server. Check your connection and try again — it will not send the stock twice.',
          MESSAGE,
        );
      },
    });
  };

  if (!preview) return <Screen title={TITLE} onBackPress={goBack} />;
  const { fromStore, toStore, totals, lines, warnings = [] } = preview;
  return (
    <FormScreen title={TITLE} onBackPress={goBack} backDisabled={write.busy}>
      <TransferRouteStrip from={fromStore.storeName} to={toStore.storeName} />
      <StepCaption step={3} text="Check the transfer, then send it" />
      <SurfaceCard style={styles.summary}>
        <SummaryRow label="From" value={fromStore.storeName} />
        <SummaryRow label="To" value={toStore.storeName} />
        <SummaryRow label="Items" value={totals.lines} />
        <SummaryRow label="Total units" value={formatQty(totals.quantity)} />
        {notes.trim() ? <SummaryRow label="Notes" value={notes.trim()} /> : null}
      </SurfaceCard>
      <WarningBox messages={[...new Set(warnings)]} />
      {lines.map((line) => (
        <PreviewLineRow key={line.index} line={line} />
      ))}
      <Muted style={styles.check}>
        {sendCheckText(totals.lines, totals.quantity, toStore.storeName)}
      </Muted>
      <SoftActionButton
        icon="swap-horizontal"
        size="lg"
        label={write.busy ? 'Sending…' : 'Send'}
        loading={write.busy}
        disabled={write.busy}
        onPress={send}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 6 },
  check: { textAlign: 'center', marginVertical: 12 },
});
