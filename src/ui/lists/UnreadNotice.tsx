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

interface UnreadNoticeProps extends Pick<OutdatedNoticeProps, 'place'> {
  load: ListLoad | undefined;
}

/**
 * Whether a list may lack what was done last, which is then looked for. A form filled from it would send the
 * old values back.
 */
export function useIsInDoubt(load: ListLoad | undefined): boolean {
  useReadNow(load);
  return useSyncExternalStore(onDoubtChange, () => load !== undefined && isInDoubt(load));
}

/** Stands over a list, and says so. */
export function UnreadNotice({ load, place }: UnreadNoticeProps) {
  return useIsInDoubt(load) ? (
    <OutdatedNotice place={place} style={{ marginHorizontal: 16 }} />
  ) : null;
}

export function OutdatedNotice({ place = 'list', style }: OutdatedNoticeProps) {
  return (
    <InfoBanner icon="clock-alert-outline" style={style}>
      This {place} isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
