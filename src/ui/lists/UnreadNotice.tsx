import { useSyncExternalStore } from 'react';
import { isInDoubt, type ListLoad, onDoubtChange } from '../../server/loader/keeper';
import { InfoBanner } from '../banners/InfoBanner';
import { useReadNow } from './useReadNow';

/** Stands over a list: says that it may lack what was done last, while that is being looked for. */
export function UnreadNotice({ load }: { load: ListLoad | undefined }) {
  useReadNow(load);
  const shows = useSyncExternalStore(onDoubtChange, () => load !== undefined && isInDoubt(load));
  if (!shows) return null;
  return (
    <InfoBanner icon="clock-alert-outline" style={{ marginHorizontal: 16 }}>
      This list isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
