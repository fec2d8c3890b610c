import { logFailure } from '../platform/log';
import type { RecordId } from '../state/ids';
import { offlineStore } from './offlineStore';

/** What a user has sent from a store, kept on the phone under a name until its answer has come. Never fails. */
export function keptOnPhone<T>(name: string) {
  const placeOf = (userId: number | null, storeId: RecordId | null) =>
    `${name}:u${userId}:store:${storeId}`;
  return {
    /** Null when nothing is kept, undefined when that can't be told. */
    async read(userId: number | null, storeId: RecordId | null): Promise<T | null | undefined> {
      const place = placeOf(userId, storeId);
      try {
        return (await (await offlineStore()).metaGet<T | null>(place)) ?? null;
      } catch (error) {
        logFailure(`Could not read ${place}`, error);
        return undefined;
      }
    },

    async write(userId: number | null, storeId: RecordId | null, kept: T | null): Promise<void> {
      const place = placeOf(userId, storeId);
      try {
        await (await offlineStore()).metaPut(place, kept);
      } catch (error) {
        logFailure(`Could not keep ${place}`, error);
      }
    },
  };
}
