import type { RecordId } from '../../state/ids';
import { store } from '../../state/store';

const waiting = new Set<string>();

const isOffline = () => store.getState().offline.isOffline;

/** While the app is offline: runs the task of a store when it is back online, once however often it is asked. */
export function onceOnline(storeId: RecordId, task: () => unknown): void {
  const id = String(storeId);
  if (!isOffline() || waiting.has(id)) return;
  waiting.add(id);
  const stop = store.subscribe(() => {
    if (isOffline()) return;
    stop();
    waiting.delete(id);
    task();
  });
}
