import { useCallback } from 'react';
import type { RecordId } from '../state/ids';
import { useOpenStore } from '../state/openStore';
import { showMessage } from '../ui';

/** Loads a list of the open store anew and says so; the list changes when the answer comes. */
export function useAnnouncedLoad(
  load: (storeId: RecordId) => Promise<unknown>,
  text: string,
): () => void {
  const storeId = useOpenStore()?.storeId;
  return useCallback(() => {
    showMessage(text);
    // The loader logs a failure, and the list stays as it was.
    if (storeId !== undefined) load(storeId).catch(() => {});
  }, [load, storeId, text]);
}
