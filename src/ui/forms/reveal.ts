import { createContext, useMemo, useRef } from 'react';
import type { View } from 'react-native';

/** Scrolls a form or a dialog to a part of it that is out of sight. */
export const RevealContext = createContext<(part: View | null) => void>(() => {});

/** What a scroll view scrolls. It tells, but its types don't say so. */
export const contentOf = (scroll: object | null): View | null | undefined =>
  (scroll as { getInnerViewRef?: () => View | null } | null)?.getInnerViewRef?.();

/** A failed check marks several fields at once, in their order; the first is where to begin. */
export function useRevealFirst(show: (part: View) => void): (part: View | null) => void {
  const isRevealing = useRef(false);
  return useMemo(
    () => (part) => {
      if (!part || isRevealing.current) return;
      isRevealing.current = true;
      setTimeout(() => {
        isRevealing.current = false;
      });
      show(part);
    },
    [show],
  );
}
