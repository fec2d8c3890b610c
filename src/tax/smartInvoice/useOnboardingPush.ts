import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useAppNavigation } from '../../ui';

/**
 * Shows a store's manager once how to get smart invoices, over the status screen. After a "Not now" the
 * status screen stays in peace until the store's status has changed.
 */
export function useOnboardingPush(isDue: boolean): void {
  const navigation = useAppNavigation();
  const isFocused = useIsFocused();
  const wasShown = useRef(false);

  useEffect(() => {
    if (!isDue) wasShown.current = false;
    if (!isDue || !isFocused || wasShown.current) return;
    wasShown.current = true;
    navigation.navigate('ZraOnboardingInfoScreen');
  }, [isDue, isFocused, navigation]);
}
