import { createContext, useContext } from 'react';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';

/** The window's true insets, set by a frame that hides some of them from the screens beneath it. */
export const WindowInsetsContext = createContext<EdgeInsets | null>(null);

/** For windows that open above everything, where the insets meant for screens may be too small. */
export function useWindowInsets(): EdgeInsets {
  const screenInsets = useSafeAreaInsets();
  return useContext(WindowInsetsContext) ?? screenInsets;
}
