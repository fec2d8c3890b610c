import { useState, useSyncExternalStore } from 'react';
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

/**
 * Whether a form was filled from such a list: it would send the old values back. One that has lost an answer
 * itself holds what its user wants, and may be sent again.
 */
export function useFilledInDoubt(load: ListLoad | undefined): boolean {
  const isDoubtful = useIsInDoubt(load);
  const [wasAtFirst] = useState(isDoubtful);
  return isDoubtful && wasAtFirst;
}

const overScreen = { marginHorizontal: 16 };

/** Stands over a list: says that it may lack what was done last, while that is being looked for. */
export function UnreadNotice({ load, place, style = overScreen }: UnreadNoticeProps) {
  useReadNow(load);
  return useIsInDoubt(load) ? <OutdatedNotice place={place} style={style} /> : null;
}

export function OutdatedNotice({ place = 'list', style }: OutdatedNoticeProps) {
  return (
    <InfoBanner icon="clock-alert-outline" style={style}>
      This {place} isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
