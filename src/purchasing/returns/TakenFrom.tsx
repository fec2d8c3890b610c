import { primaryOf } from '../../centers/centerRecords';
import { useStorageCenters } from '../../centers/picker/useStorageCenters';
import { InfoBanner } from '../../ui';

/** Where goods leave from that nobody is asked about, whichever center they had come into. */
export function TakenFrom() {
  const { centers } = useStorageCenters();
  if (centers.length === 1) return null;
  const name = primaryOf(centers)?.storageCenterName ?? 'the primary storage center';
  return <InfoBanner icon="warehouse">{`Taken from ${name}.`}</InfoBanner>;
}
