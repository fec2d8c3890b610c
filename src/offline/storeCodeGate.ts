import { listeners } from '../state/listeners';
import { msLeft } from '../state/waits';

export const SENDER_PAUSE_MS = 900_000;
export const DISMISS_QUIET_MS = 3000;

/** Stores that wait for their access code, and those of them whose prompt the user put off. */
interface StoreCodeGateSnapshot {
  readonly pending: readonly number[];
  readonly dismissed: readonly number[];
}

/**
 * Remembers, for this run of the app, which stores refuse requests until the assistant enters the
 * code from their email. Store ids come from answers and addresses; what isn't one is ignored.
 */
export function createStoreCodeGate(clock: () => number = Date.now) {
  let state: StoreCodeGateSnapshot = { pending: [], dismissed: [] };
  const dismissedAt = new Map<number, number>();
  const pausedAt = new Map<number, number>();
  const changes = listeners();

  const lasts = (since: number | undefined, lengthMs: number) =>
    since !== undefined && msLeft(since, lengthMs, clock()) > 0;

  function change(next: StoreCodeGateSnapshot): void {
    state = next;
    changes.tell();
  }

  return {
    /** The service refused the store for its missing code. */
    report(storeId: unknown): void {
      const store = asStoreId(storeId);
      if (store === null) return;
      const { pending, dismissed } = state;
      if (pending.includes(store) && !dismissed.includes(store)) return;
      // Requests that were under way at a "Not now" must not open the prompt again at once.
      if (lasts(dismissedAt.get(store), DISMISS_QUIET_MS)) return;
      dismissedAt.delete(store);
      change({
        pending: pending.includes(store) ? pending : [...pending, store],
        dismissed: without(dismissed, store),
      });
    },

    /** The user put the store's prompt off. */
    dismiss(storeId: unknown): void {
      const store = asStoreId(storeId);
      if (store === null || !state.pending.includes(store)) return;
      if (state.dismissed.includes(store)) return;
      dismissedAt.set(store, clock());
      change({ ...state, dismissed: [...state.dismissed, store] });
    },

    /** The store's code passed. */
    resolved(storeId: unknown): void {
      const store = asStoreId(storeId);
      if (store === null) return;
      pausedAt.delete(store);
      dismissedAt.delete(store);
      if (!state.pending.includes(store)) return;
      change({
        pending: without(state.pending, store),
        dismissed: without(state.dismissed, store),
      });
    },

    pauseSender(storeId: unknown): void {
      const store = asStoreId(storeId);
      if (store !== null) pausedAt.set(store, clock());
    },

    senderMaySend(storeId: unknown): boolean {
      const store = asStoreId(storeId);
      if (store === null) return true;
      if (lasts(pausedAt.get(store), SENDER_PAUSE_MS)) return false;
      pausedAt.delete(store);
      return true;
    },

    /** Another user: nothing known about the stores holds any more. */
    clear(): void {
      pausedAt.clear();
      dismissedAt.clear();
      if (state.pending.length > 0) change({ pending: [], dismissed: [] });
    },

    snapshot: (): StoreCodeGateSnapshot => state,

    subscribe: changes.listen,
  };
}

export const storeCodeGate = createStoreCodeGate();

function asStoreId(value: unknown): number | null {
  const id = Number(value);
  return Number.isInteger(id) && id > 0 ? id : null;
}

const without = (ids: readonly number[], id: number) => ids.filter((other) => other !== id);
