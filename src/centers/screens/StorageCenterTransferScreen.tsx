import { StorageCenterService } from '../../server/services/StorageCenterService';
import { counted } from '../../state/counted';
import { finiteNumber } from '../../state/money';
import { useOpenStoreId } from '../../state/openStore';
import type { CenterMove } from '../../state/records';
import {
  DetailRow,
  FormScreen,
  localDateTimeText,
  plainQuantity,
  RecordLine,
  RetryBanner,
  readRecord,
  SectionTitle,
  Spinner,
  SurfaceCard,
  useAppNavigation,
  useHardwareBack,
  useReading,
  useRouteParams,
} from '../../ui';
import { deliveredWithText } from '../moveHistory/moveTexts';

function totalText({ lines = [] }: CenterMove): string {
  const sum = lines.reduce((total, { quantity }) => total + finiteNumber(quantity), 0);
  return `${plainQuantity(sum)} units on ${counted(lines.length, 'line')}`;
}

/** One move between storage centers, with its lines. */
export function StorageCenterTransferScreen() {
  const navigation = useAppNavigation();
  const id = useRouteParams('StorageCenterTransferScreen')?.storageCenterTransferId;
  const storeId = useOpenStoreId();
  const isKnown = Boolean(id) && storeId > 0;
  const reading = useReading({
    question: isKnown ? `${storeId}:${id}` : null,
    read: async () => {
      const answer = await StorageCenterService.getTransfer(storeId, id);
      return readRecord(answer, 'transfer', 'Could not load the move.');
    },
    failure: 'Failed to load the storage center transfer',
  });
  useHardwareBack(navigation.goBack);
  const move = reading.data;
  return (
    <FormScreen title="Storage move" onBackPress={navigation.goBack}>
      {reading.loading && !move ? <Spinner /> : null}
      <RetryBanner
        error={isKnown ? reading.error : 'Transfer not found.'}
        onRetry={isKnown ? () => void reading.reload() : undefined}
      />
      {move ? <MoveDetails move={move} /> : null}
    </FormScreen>
  );
}

function MoveDetails({ move }: { move: CenterMove }) {
  const deliveredWith = deliveredWithText(move);
  return (
    <>
      <SurfaceCard>
        <DetailRow label="From" value={move.fromStorageCenterName} divider={false} />
        <DetailRow label="To" value={move.toStorageCenterName} />
        <DetailRow label="Date" value={localDateTimeText(move.createdAt)} />
        <DetailRow label="By" value={move.userName} />
        <DetailRow label="Total" value={totalText(move)} />
        {deliveredWith ? <DetailRow label="Purchase" value={deliveredWith} /> : null}
        {move.notes ? <DetailRow label="Notes" value={move.notes} /> : null}
      </SurfaceCard>
      <SectionTitle>Lines</SectionTitle>
      {move.lines?.map((line) => (
        <RecordLine
          key={line.businessItemId}
          name={line.businessItemName}
          lastFact={line.businessItemSku ?? undefined}
          total={plainQuantity(line.quantity)}
        />
      ))}
    </>
  );
}
