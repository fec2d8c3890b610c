import { systemAlert } from '../../platform/alert';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import type { StockTransfer } from '../../state/records';
import {
  doneWhen,
  FormScreen,
  InfoBanner,
  NOT_REACHED,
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
  useWrite,
} from '../../ui';
import { DetailLineRow } from '../details/DetailLineRow';
import { TransferSummary } from '../details/TransferSummary';
import { formatQty } from '../transferFigures';
import { cancelConfirm, cancelledText, mayCancelTransfer } from '../transferTexts';
import { useTransferRights } from '../useTransferRights';

const MESSAGE = { ms: 5000 };

/** One transfer as it stands now. Its sender can take it back while it is on its way. */
export function StockTransferDetailScreen() {
  const { goBack } = useAppNavigation();
  const id = useRouteParams('StockTransferDetailScreen')?.stockTransferId;
  const storeId = useOpenStoreId();
  const { isOwner, maySend } = useTransferRights();
  const { refreshStock } = useAppDataLoader();
  const write = useWrite({ stay: 'Cancelling the transfer, please wait.' });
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
    const follow = () => {
      void refreshStock(storeId);
      void reading.reload();
    };
    const finish = ({ data }: { data?: { stockTransfer?: StockTransfer } | null }) => {
      if (data?.stockTransfer) reading.replace(data.stockTransfer);
      showMessage(cancelledText(stockTransferReference), MESSAGE);
      follow();
    };
    await write.run(() => StockTransferService.cancel(storeId, stockTransferId), {
      judge: doneWhen(({ success }) => success === true),
      done: finish,
      late: finish,
      refused: (answer) => {
        showMessage(apiErrorText(answer, 'Could not cancel the transfer.'), MESSAGE);
        follow();
      },
      unknown: (error) => {
        logFailure('Failed to cancel the stock transfer', error);
        showMessage(NOT_REACHED, MESSAGE);
      },
    });
  };

  return (
    <FormScreen
      title={transfer?.stockTransferReference ?? 'Transfer'}
      onBackPress={goBack}
      backDisabled={write.busy}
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
              label={write.busy ? 'Cancelling…' : 'Cancel transfer'}
              loading={write.busy}
              disabled={write.busy}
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
          total={formatQty(legacyItem.quantity)}
        />
      ) : null}
      {lines.map((line) => (
        <DetailLineRow key={line.stockTransferItemId} line={line} status={stockTransferStatus} />
      ))}
    </>
  );
}
