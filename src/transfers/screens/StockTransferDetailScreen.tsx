import { useEffect } from 'react';
import { systemAlert } from '../../platform/alert';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import type { StockTransfer } from '../../state/records';
import {
  FormScreen,
  InfoBanner,
  quantityOrDash,
  RecordLine,
  RetryBanner,
  readRecord,
  SectionTitle,
  SoftActionButton,
  Spinner,
  showMessage,
  useAppNavigation,
  useHardwareBack,
  useReading,
  useRouteParams,
  useSending,
} from '../../ui';
import { DetailLineRow } from '../details/DetailLineRow';
import { TransferSummary } from '../details/TransferSummary';
import { forgetEnded } from '../sending/transferDraft';
import { cancelConfirm, cancelledText, mayCancelTransfer } from '../transferTexts';
import { useTransferRights } from '../useTransferRights';

/** One transfer as it stands now. Its sender can take it back while it is on its way. */
export function StockTransferDetailScreen() {
  const { goBack } = useAppNavigation();
  const id = useRouteParams('StockTransferDetailScreen')?.stockTransferId;
  const storeId = useOpenStoreId();
  const { isOwner, maySend } = useTransferRights();
  const { refreshStock } = useAppDataLoader();
  const cancelling = useSending({
    things: [`transfer:${id}`],
    stay: 'Cancelling the transfer, please wait.',
  });
  const isKnown = Boolean(id) && storeId > 0;
  const reading = useReading({
    question: isKnown ? `${storeId}:${id}` : null,
    read: async () => {
      const answer = await StockTransferService.getTransfer(storeId, id);
      return readRecord(answer, 'stockTransfer', 'Could not load the transfer.');
    },
    failure: 'Failed to load the stock transfer',
  });
  const transfer = reading.data;
  useEffect(() => {
    if (transfer) forgetEnded(transfer);
  }, [transfer]);
  useHardwareBack(goBack);

  const cancel = async ({
    stockTransferId,
    stockTransferReference,
    toStoreName,
  }: StockTransfer) => {
    const { title, message, keep, confirm } = cancelConfirm(stockTransferReference, toStoreName);
    const choices = [
      { key: 'keep', label: keep },
      { key: 'cancel', label: confirm, destructive: true },
    ];
    if ((await systemAlert({ title, message, choices })) !== 'cancel') return;
    // A refusal often means that an earlier cancel, whose answer was lost, has brought the stock back.
    const lookAgain = () => {
      void refreshStock(storeId);
      return reading.reload();
    };
    await cancelling.run(() => StockTransferService.cancel(storeId, stockTransferId), {
      done: ({ data }) => {
        if (data?.stockTransfer) reading.replace(data.stockTransfer);
        showMessage(cancelledText(stockTransferReference), { ms: 5000 });
        void lookAgain();
      },
      refused: (answer) => {
        void lookAgain();
        return apiErrorText(answer, 'Could not cancel the transfer.');
      },
      lost: { happened: 'The transfer has been cancelled', look: 'look at its status' },
      lookAgain,
      log: 'Failed to cancel the stock transfer',
    });
  };

  return (
    <FormScreen
      title={transfer?.stockTransferReference ?? 'Transfer'}
      onBackPress={goBack}
      backDisabled={cancelling.keepsUser}
    >
      {reading.loading && !transfer ? <Spinner /> : null}
      <RetryBanner
        error={isKnown ? reading.error : 'Transfer not found.'}
        onRetry={isKnown ? () => void reading.reload() : undefined}
      />
      {transfer ? (
        <>
          {transfer.stockTransferStatus === 'legacy' ? (
            <InfoBanner icon="history">Old transfer — did not change stock.</InfoBanner>
          ) : null}
          <TransferSummary transfer={transfer} storeId={storeId} showLoss={isOwner} />
          {mayCancelTransfer(transfer, storeId, maySend) ? (
            <SoftActionButton
              icon="undo-variant"
              variant="danger"
              label={cancelling.busy ? 'Cancelling…' : 'Cancel transfer'}
              busy={cancelling.busy}
              onPress={() => void cancel(transfer)}
              style={{ marginBottom: 16 }}
            />
          ) : null}
          <TransferLines transfer={transfer} />
        </>
      ) : null}
    </FormScreen>
  );
}

function TransferLines({ transfer }: { transfer: StockTransfer }) {
  const { stockTransferStatus, legacyItem, lines } = transfer;
  return (
    <>
      {stockTransferStatus !== 'legacy' ? (
        <SectionTitle>Items</SectionTitle>
      ) : legacyItem ? (
        <RecordLine
          name={legacyItem.businessItemName || `Item #${legacyItem.businessItemId}`}
          total={quantityOrDash(legacyItem.quantity)}
        />
      ) : null}
      {lines.map((line) => (
        <DetailLineRow key={line.stockTransferItemId} line={line} status={stockTransferStatus} />
      ))}
    </>
  );
}
