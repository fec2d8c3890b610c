import { useSyncExternalStore } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isInDoubt, type ListLoad, onDoubtChange } from '../../server/loader/keeper';
import { InfoBanner } from '../banners/InfoBanner';
import { useReadNow } from './useReadNow';

interface OutdatedNoticeProps {
  /** What shows the records of the list. */
  place?: 'list' | 'page';
  style?: StyleProp<ViewStyle>;
}

interface UnreadNoticeProps extends OutdatedNoticeProps {
  load: ListLoad | undefined;
}

/** Whether the list may lack what was done last, and is still being looked for. */
export const useIsInDoubt = (load: ListLoad | undefined): boolean =>
  useSyncExternalStore(onDoubtChange, () => load !== undefined && isInDoubt(load));

const overScreen = { marginHorizontal: 16 };

/** Stands over a list: says that it may lack what was done last, while that is being looked for. */
export function UnreadNotice({ load, place, style = overScreen }: UnreadNoticeProps) {
  useReadNow(load);
  return useIsInDoubt(load) ? <OutdatedNotice place={place} style={style} /> : null;
}

/** For a form whose record couldn't be read anew. */
export const MayBeOldNotice = () => (
  <InfoBanner icon="clock-alert-outline">
    This may have been changed or deleted on another phone: the newest details couldn't be read.
    Saving could bring the old ones back.
  </InfoBanner>
);

export function OutdatedNotice({ place = 'list', style }: OutdatedNoticeProps) {
  return (
    <InfoBanner icon="clock-alert-outline" style={style}>
      This {place} isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
