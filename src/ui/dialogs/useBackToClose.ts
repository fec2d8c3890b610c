import { useEffect, useRef } from 'react';
import { onHardwareBack } from '../../platform/hardwareBack';

/** While something is open over the screen, the back button of the phone or the browser closes that alone. */
export function useBackToClose(isOpen: boolean, close: () => void): void {
  const latest = useRef(close);
  latest.current = close;
  useEffect(() => {
    if (isOpen) return onHardwareBack(() => latest.current());
  }, [isOpen]);
}
