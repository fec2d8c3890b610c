import { useEffect } from 'react';
import { type ListLoad, readNow } from '../../server/loader/keeper';
import { useOnReturn } from '../reading/useOnReturn';

/** Has a list that is still to be read asked for at once, each time the user comes to wait for it. */
export function useReadNow(load: ListLoad | undefined, isAwaited = true): void {
  const wanted = isAwaited ? load : undefined;
  useEffect(() => {
    if (wanted) readNow(wanted);
  }, [wanted]);
  useOnReturn(() => wanted && readNow(wanted));
}
