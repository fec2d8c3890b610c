import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { onForeground } from '../../platform/appState';
import { withinTimeLimit } from '../../platform/timeLimit';
import {
  isWorthReading,
  type ListLoad,
  lacksLost,
  onDoubtChange,
  onReadingEnd,
  readBeforeChange,
} from '../../server/loader/keeper';
import { anotherStoreIsOpen } from '../../server/loader/openStore';
import type { RecordId } from '../../state/ids';
import { isOffline } from '../../state/online';
import { type RootState, store, useAppSelector } from '../../state/store';
import { MayBeOldNotice, OutdatedNotice } from '../lists/UnreadNotice';

/** How long a save waits for what others have changed: most slow lines have answered by then. */
export const WAIT_FOR_NEWEST_MS = 7_000;

interface Settings<Item> {
  /** The list that the record is from; none for a new record, and while the form is closed. */
  load: ListLoad | undefined;
  storeId?: RecordId;
  /** Finds the record where that list is kept. */
  find: (state: RootState) => Item | undefined;
  /** Puts it into the form, unless that follows it anyway. */
  fill?: (record: Item) => void;
  /** An earlier save of the same record is still on its way. */
  isHeld?: boolean;
}

/**
 * For a form that changes a record: it sends all of it, and must not undo what others have changed. So the record
 * is read when the form opens, again after a while when the phone wakes on it or it is saved, and what the user
 * leaves alone follows it until then.
 */
export function useNewestRecord<Item>(settings: Settings<Item>) {
  const { load, storeId, find, isHeld = false } = settings;
  const now = useRef(settings);
  now.current = settings;

  const lacksOwn = useSyncExternalStore(onDoubtChange, () => Boolean(load && lacksLost(load)));
  // A form that has lost an answer itself holds what its user wants, and may be sent again.
  const [opened, setOpened] = useState({ load, wasOld: lacksOwn || isHeld });
  if (opened.load !== load) setOpened({ load, wasOld: lacksOwn || isHeld });
  const isOutdated = lacksOwn && opened.wasOld;

  const look = useRef<ReturnType<typeof readBeforeChange>>(() => 'read');
  const [reading, setReading] = useState<ReturnType<typeof look.current>>('awaited');
  const follow = useCallback(() => setReading(look.current()), []);
  const readOld = useCallback(() => {
    if (!load || isOffline() || !isWorthReading(load, storeId)) return;
    look.current = readBeforeChange(load, storeId);
    follow();
  }, [load, storeId, follow]);
  useEffect(() => {
    if (!load) return;
    look.current = readBeforeChange(load, storeId);
    follow();
    const stopFollowing = [onReadingEnd(follow), onForeground(readOld)];
    return () => {
      for (const stop of stopFollowing) stop();
    };
  }, [load, storeId, follow, readOld]);

  const record = useAppSelector(find);
  useEffect(() => {
    if (record) now.current.fill?.(record);
  }, [record]);

  /** For a save, before it takes the values out of the form: a short wait for what others have changed. */
  const filled = async (): Promise<Item | undefined> => {
    readOld();
    const isKnown = new Promise<void>((resolve) => {
      const check = () => {
        if (look.current() === 'awaited') return;
        stop();
        resolve();
      };
      const stop = onReadingEnd(check);
      check();
    });
    await withinTimeLimit(isKnown, WAIT_FOR_NEWEST_MS);
    // The user may have left by now: no drawing fills the form any more, and the lists may be another store's.
    if (storeId !== undefined && anotherStoreIsOpen(storeId)) return undefined;
    const newest = now.current.find(store.getState());
    if (newest) now.current.fill?.(newest);
    return newest;
  };

  const mayBeOld = reading === 'unread' || (reading === 'read' && !record);
  return {
    /** Shuts the button: a save would undo what the user did last. */
    isOutdated,
    filled,
    notice: isOutdated ? (
      <OutdatedNotice place="page" />
    ) : load && mayBeOld ? (
      <MayBeOldNotice />
    ) : null,
  };
}
