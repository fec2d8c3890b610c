import { useEffect } from 'react';
import { keepInSight, type ListLoad, readNow } from '../../server/loader/keeper';
import { useOnReturn } from '../reading/useOnReturn';

/** Has a list that is still to be read asked for at once, each time the user comes to wait for it. */
export function useReadNow(load: ListLoad | undefined, isAwaited = true): void {
  const wanted = isAwaited ? load : undefined;
  const isAway = useOnReturn(() => wanted && readNow(wanted));
  useEffect(() => {
    if (!wanted) return;
    readNow(wanted);
    return keepInSight((load) => load === wanted && !isAway());
  }, [wanted, isAway]);
}
