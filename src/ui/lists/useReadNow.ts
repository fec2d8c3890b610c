import { useEffect } from 'react';
import { keepInSight, type ListLoad, readNow } from '../../server/loader/keeper';
import { useOnReturn } from '../reading/useOnReturn';

/** Keeps a list up to date that the user looks at: each time they come to it, and while they stay. */
export function useReadNow(load: ListLoad | undefined, isAwaited = true): void {
  const wanted = isAwaited ? load : undefined;
  const isAway = useOnReturn(() => wanted && readNow(wanted));
  useEffect(() => {
    if (!wanted) return;
    readNow(wanted);
    return keepInSight((load) => load === wanted && !isAway());
  }, [wanted, isAway]);
}
