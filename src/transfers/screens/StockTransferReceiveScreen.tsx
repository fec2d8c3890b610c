import { apiErrorText } from '../../server/envelope';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStoreId } from '../../state/openStore';
import {
  FormScreen,
  RetryBanner,
  readData,
  readRecord,
  SoftActionButton,
  Spinner,
  useAppNavigation,
  useHardwareBack,
  useReading,
  useRouteParams,
} from '../../ui';
import { ReceiveForm } from '../receiving/ReceiveForm';

const NOT_LOADED = 'Could not load that transfer.';

/** Accepts or rejects what another store has sent. */
export function StockTransferReceiveScreen() {
  const { goBack } = useAppNavigation();
  const id = useRouteParams('StockTransferReceiveScreen')?.stockTransferId;
  const storeId = useOpenStoreId();
  const isKnown = Boolean(id) && storeId > 0;
  const { data, error, loading, reload } = useReading({
    question: isKnown ? `${storeId}:${id}` : null,
    read: async () => {
      const answer = await StockTransferService.getIncoming(storeId, id);
      if (answer.success !== true && answer.httpStatus === 404)
        return { incoming: null, missing: apiErrorText(answer, NOT_LOADED) };
      const stockTransfer = readRecord(answer, 'stockTransfer', NOT_LOADED);
      return { incoming: { ...readData(answer, NOT_LOADED), stockTransfer }, missing: null };
    },
    failure: 'Failed to load the incoming transfer',
  });
  useHardwareBack(goBack);

  if (data?.incoming) return <ReceiveForm incoming={data.incoming} reload={reload} />;
  const missing = isKnown ? data?.missing : 'Transfer not found.';
  return (
    <FormScreen title="Receive transfer" onBackPress={goBack}>
      {loading ? <Spinner /> : null}
      <RetryBanner error={missing ?? error} onRetry={missing ? undefined : () => void reload()} />
      {missing ? (
        <SoftActionButton icon="arrow-left" label="Back" variant="ghost" onPress={goBack} />
      ) : null}
    </FormScreen>
  );
}
