import { useEffect, useRef } from 'react';
import { onBrowserBack } from '../../platform/browserBack';

/** While something is open over the screen, the browser's back button closes that and not the screen. */
export function useBrowserBack(isOpen: boolean, close: () => void): void {
  const latest = useRef(close);
  latest.current = close;
  useEffect(() => (isOpen ? onBrowserBack(() => latest.current()) : undefined), [isOpen]);
}
