import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { onHardwareBack } from '../../platform/hardwareBack';

/** Takes over the back button of the phone or the browser while the screen has focus, and no longer. */
export function useHardwareBack(goBack: () => void): void {
  const latest = useRef(goBack);
  latest.current = goBack;
  useFocusEffect(useCallback(() => onHardwareBack(() => latest.current()), []));
}
