/*
 * Reads and sets the offline mark in the shared store, dispatching only when the mark would
 * change.
 */
import { setOffline, setOnline } from './slices/offlineSlice';
import { store } from './store';

export const isOffline = (): boolean => store.getState().offline.isOffline;

export function markOnline(): void {
  if (isOffline()) store.dispatch(setOnline());
}

export function markOffline(): void {
  if (!isOffline()) store.dispatch(setOffline(new Date().toISOString()));
}
