import { useSyncExternalStore } from 'react';
import { isInDoubt, type ListLoad, onDoubtChange } from '../../server/loader/keeper';
import { InfoBanner } from '../banners/InfoBanner';

interface UnreadNoticeProps {
  load: ListLoad | undefined;
  /** What shows the records of the list. */
  place?: 'list' | 'page';
}

/** Says that a list may lack what was done last, while that is being looked for. */
export function UnreadNotice({ load, place = 'list' }: UnreadNoticeProps) {
  const shows = useSyncExternalStore(onDoubtChange, () => load !== undefined && isInDoubt(load));
  if (!shows) return null;
  return (
    <InfoBanner icon="clock-alert-outline" style={{ marginHorizontal: 16 }}>
      This {place} isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
