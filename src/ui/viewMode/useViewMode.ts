import { useCallback, useEffect, useState } from 'react';
import { getPlainItem, setPlainItem } from '../../platform/plainStore';

export type ViewMode = 'cards' | 'list';

/** For lists that start as cards. */
const readViewMode = (stored: string | null): ViewMode => (stored === 'list' ? 'list' : 'cards');

/** For lists that start compact, as the items do. */
const readItemsViewMode = (stored: string | null): ViewMode =>
  stored === 'cards' ? 'cards' : 'list';

/** How one list is shown; remembered on the phone under its key. */
export function useViewMode(
  key: string,
  defaultMode: ViewMode = 'cards',
): [ViewMode, (mode: ViewMode) => void] {
  const [mode, setMode] = useState(defaultMode);

  useEffect(() => {
    let current = true;
    getPlainItem(key).then(
      (stored) => {
        if (!current) return;
        setMode(defaultMode === 'list' ? readItemsViewMode(stored) : readViewMode(stored));
      },
      () => {},
    );
    return () => {
      current = false;
    };
  }, [key, defaultMode]);

  const choose = useCallback(
    (next: ViewMode) => {
      setMode(next);
      // A choice that can't be kept still holds for this visit.
      setPlainItem(key, next).catch(() => {});
    },
    [key],
  );
  return [mode, choose];
}
