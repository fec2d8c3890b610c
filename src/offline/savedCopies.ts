import { logFailure, logs } from '../platform/log';
import type { RecordId } from '../state/ids';
import { isOffline } from '../state/online';
import { anything, type Shape } from '../state/shapes';
import type { DeliveredSale } from './database/deliveredTable';
import type { OfflineStoreApi } from './database/sqliteStore';
import {
  beforeSales,
  copiesChangedBySales,
  storeWhoseSalesChange,
  withDelivered,
} from './deliveredSales';
import { offlineStore } from './offlineStore';

const STORE_ITEMS_KEY = /:store:(\d+):businessItems$/;

export const STORES_COPY = 'stores';
export const ASSISTED_STORES_COPY = 'storesAssisting';

/** Whose offline data the app works with; null until the boot knows the user. */
let currentUser: number | null = null;

const userPart = (userId: number) => `u${userId}:`;

const keyFor = (userId: number, name: string) => userPart(userId) + name;

const now = () => new Date().toISOString();

/** A copy is shown without them rather than not at all. */
async function deliveredSales(
  offline: OfflineStoreApi,
  userId: number,
  copyName: string,
  until: string,
): Promise<DeliveredSale[]> {
  const storeId = storeWhoseSalesChange(copyName);
  if (storeId === null) return [];
  try {
    return await offline.deliveredIn(userId, storeId, until);
  } catch (error) {
    logFailure('Could not read the delivered sales', error);
    return [];
  }
}

/** What was saved, with the sales delivered since; undefined when it lacks its shape. */
async function readFor(
  userId: number | null,
  name: string,
  shape: Shape,
  readAt = now(),
): Promise<unknown> {
  if (userId === null) return undefined;
  const offline = await offlineStore();
  const delivered = await deliveredSales(offline, userId, name, readAt);
  const copy = await offline.cacheGet(keyFor(userId, name));
  if (!copy || !shape(copy.value)) return undefined;
  const upToDate = withDelivered(name, copy, delivered);
  return upToDate === copy.value || shape(upToDate) ? upToDate : copy.value;
}

/**
 * The levels of an answer that was asked for, and began to come, at these times. Nobody can tell whether it holds
 * the sales that were on their way in between, so they are made those from before them; `isSure` without any.
 */
async function levelsBeforeSales<T>(
  name: string,
  answer: () => T,
  { askedAt, beganAt = now() }: { askedAt: string; beganAt?: string | undefined },
): Promise<{ levels: T; isSure: boolean }> {
  const [userId, storeId] = [currentUser, storeWhoseSalesChange(name)];
  if (userId === null || storeId === null) return { levels: answer(), isSure: true };
  const offline = await offlineStore();
  const mayBeHeld = ({ createdAt = '' }: { createdAt?: string }) => createdAt < beganAt;
  // First, as one of them may be delivered in between.
  const unsettled = (await offline.queueForUser(userId)).filter(
    (row) => row.storeId === storeId && row.wasSent && row.status !== 'failed' && mayBeHeld(row),
  );
  const delivered = (await offline.deliveredIn(userId, storeId, now())).filter(mayBeHeld);
  const since = delivered.filter(({ deliveredAt }) => deliveredAt > askedAt);
  const isSure = since.length === 0;
  const copy = (!isSure || unsettled.length > 0) && (await offline.cacheGet(keyFor(userId, name)));
  if (!copy) return { levels: answer(), isSure };
  const known = withDelivered(name, copy, delivered);
  return { levels: beforeSales(answer(), known, since, unsettled) as T, isSure };
}

async function saveFor(
  userId: number | null,
  name: string,
  value: unknown,
  savedAt: string,
): Promise<void> {
  if (userId === null) return;
  (await offlineStore()).cachePut(keyFor(userId, name), value, savedAt);
}

/** What the service is being asked for, and how to show its copy until the answer has come. */
const awaited = new Set<{ name: string; showCopy: () => Promise<void> }>();

/** The last good answers of the service, kept on the phone for each user. */
export const savedCopies = {
  setUser(userId: number | null): void {
    currentUser = userId;
  },

  userId: (): number | null => currentUser,

  save: (name: string, value: unknown): Promise<void> => saveFor(currentUser, name, value, now()),

  /** The saved value, or undefined. What comes back is what the same name was saved with. */
  read: async <T>(name: string): Promise<T | undefined> =>
    (await readFor(currentUser, name, anything)) as T | undefined,

  /**
   * Changes what was saved, maybe by what another copy holds. It still counts as from before the sales that are
   * delivered meanwhile.
   */
  async change(
    name: string,
    change: (saved: unknown, other?: unknown) => unknown,
    otherName?: string,
  ): Promise<void> {
    const [userId, readAt] = [currentUser, now()];
    const saved = await readFor(userId, name, anything, readAt);
    const other = otherName && (await readFor(userId, otherName, anything, readAt));
    if (saved === undefined || currentUser !== userId) return;
    const changed = change(saved, other);
    if (changed !== saved) await saveFor(userId, name, changed, readAt);
  },

  /**
   * The loader's value (`fresh`), or the saved copy while the app is offline or when the loader fails. A
   * copy that lacks its shape is none. What is loaded becomes the copy, unless `isNewest` denies it.
   * Fails when the user changed meanwhile: what one user loaded is never another's. `show` is given the copy
   * when the answer is long in coming (`showMeanwhile`).
   */
  async through<T>(
    name: string,
    shape: Shape,
    loader: () => Promise<T>,
    isNewest: () => boolean = () => true,
    show: (saved: T) => unknown = () => {},
  ): Promise<{ value: T; fresh: boolean }> {
    const userId = currentUser;
    const forSameUser = <V>(value: V): V => {
      if (currentUser !== userId) throw new Error(`The user changed while loading ${name}`);
      return value;
    };

    const readCopy = async (problem: unknown): Promise<T> => {
      const saved = forSameUser(await readFor(userId, name, shape));
      if (saved === undefined) throw problem;
      return saved as T;
    };
    const nothingSaved = new Error(`Nothing saved on this phone for ${name}`);

    if (isOffline()) {
      return { value: await readCopy(nothingSaved), fresh: false };
    }

    let shown = Promise.resolve();
    const waiting = {
      name,
      showCopy() {
        const showing = readCopy(nothingSaved).then(async (saved) => {
          if (awaited.delete(waiting)) await show(saved);
        });
        shown = showing.catch(() => {});
        return showing;
      },
    };
    awaited.add(waiting);
    const askedAt = now();
    let loaded: T;
    try {
      loaded = await loader();
    } catch (error) {
      return { value: await readCopy(error), fresh: false };
    } finally {
      awaited.delete(waiting);
      // The copy must not end up on top of the answer.
      await shown;
    }
    forSameUser(loaded);
    if (isNewest()) await saveFor(userId, name, loaded, askedAt).catch(() => {});
    return { value: forSameUser(loaded), fresh: true };
  },

  /** What an answer's stock levels were before the sales that it may hold or not. Never fails. */
  levelsBeforeSales: <T>(...[name, answer, times]: Parameters<typeof levelsBeforeSales<T>>) =>
    levelsBeforeSales(name, answer, times).catch((error: unknown) => {
      logFailure('Could not look for sales on their way', error);
      return { levels: answer(), isSure: true };
    }),

  /**
   * Shows a store's copies of all that the service hasn't answered yet. Fails when one is missing that selling
   * changes; without the others, a store can sell.
   */
  async showMeanwhile(storeId: RecordId): Promise<void> {
    const ofStore = [...awaited].filter(({ name }) => name.startsWith(`store:${storeId}:`));
    const isNeeded = (name: string) => storeWhoseSalesChange(name) !== null;
    await Promise.all(
      ofStore.map(({ name, showCopy }) =>
        isNeeded(name) ? showCopy() : showCopy().catch(() => {}),
      ),
    );
  },

  /** Whether that user could start the app from saved copies. */
  async hasCopyFor(userId: number): Promise<boolean> {
    return (await (await offlineStore()).cacheKeys(keyFor(userId, STORES_COPY))).length > 0;
  },

  /** The stores whose items are saved for the current user. */
  async cachedStoreIds(): Promise<number[]> {
    if (currentUser === null) return [];
    const keys = await (await offlineStore()).cacheKeys(keyFor(currentUser, 'store:'));
    return keys.flatMap((key) => STORE_ITEMS_KEY.exec(key)?.[1] ?? []).map(Number);
  },

  /** Forgets the delivered sales that every copy of the store holds by now. */
  async forgetDelivered(userId: number, storeId: number): Promise<void> {
    const keys = copiesChangedBySales(storeId).map((name) => keyFor(userId, name));
    await (await offlineStore()).deliveredForget(userId, storeId, keys);
  },

  async clearUser(userId: number): Promise<void> {
    const offline = await offlineStore();
    await Promise.all([
      offline.cacheDeletePrefix(userPart(userId)),
      offline.deliveredClear(userId),
    ]);
  },
};

type SavedCopyHolder = Pick<typeof savedCopies, 'userId' | 'setUser' | 'clearUser'>;

/** Ends the holder's user and deletes what was saved for them. Never fails. */
export async function forgetSavedCopy(holder: SavedCopyHolder): Promise<void> {
  const userId = holder.userId();
  // First of all, so that nothing new is saved for the user during the deletion.
  holder.setUser(null);
  if (userId === null) return;
  await holder.clearUser(userId).catch(logs('Could not delete the saved copy'));
}
