import { useSyncExternalStore } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isInDoubt, type ListLoad, onDoubtChange } from '../../server/loader/keeper';
import { InfoBanner } from '../banners/InfoBanner';

/** Says that a list may lack what was done last, while that is being looked for. */
export function UnreadNotice({ load }: { load: ListLoad | undefined }) {
  const shows = useSyncExternalStore(onDoubtChange, () => load !== undefined && isInDoubt(load));
  return shows ? <OutdatedNotice style={{ marginHorizontal: 16 }} /> : null;
}

export function OutdatedNotice({ style }: { style?: StyleProp<ViewStyle> }) {
  return (
    <InfoBanner icon="clock-alert-outline" style={style}>
      This list isn't up to date yet: what you did last may be missing. It will be read again as
      soon as the service answers.
    </InfoBanner>
  );
}
