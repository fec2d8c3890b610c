import { createContext, useCallback, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

/** Gives the part to show, or null when there is no need any more. */
type PartToShow = () => View | null;

/** Scrolls a form or a dialog to a part of it that is out of sight. */
export const RevealContext = createContext<(part: PartToShow) => void>(() => {});

/** What a scroll view scrolls. It tells, but its types don't say so. */
export const contentOf = (scroll: object | null): View | null | undefined =>
  (scroll as { getInnerViewRef?: () => View | null } | null)?.getInnerViewRef?.();

const topOf = (part: View): Promise<number> =>
  new Promise((tell) => part.measureInWindow((_left, top) => tell(top)));

/**
 * A failed check marks several fields at once; the topmost is where to begin. In a dialog, they are still marked as
 * they were before the check when they ask, so this looks a moment later.
 */
export function useRevealFirst(show: (part: View) => void): (part: PartToShow) => void {
  const asking = useRef<PartToShow[]>([]);
  // A window that changes its height must not have each field ask again.
  const latest = useRef(show);
  useLayoutEffect(() => {
    latest.current = show;
  });
  return useCallback((part) => {
    asking.current.push(part);
    if (asking.current.length > 1) return;
    setTimeout(async () => {
      const parts = asking.current.splice(0).flatMap((wanted) => wanted() ?? []);
      const tops = await Promise.all(parts.map(topOf));
      const first = parts[tops.indexOf(Math.min(...tops))];
      if (first) latest.current(first);
    });
  }, []);
}
