import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppNavigation } from '../../ui';

/**
 * Leads back from a step that the draft no longer belongs on, whichever way the user came there: a browser's
 * Back and Forward know nothing of a transfer that was sent meanwhile.
 */
export function useStep(belongsHere: boolean): void {
  const { goBack } = useAppNavigation();
  useFocusEffect(
    useCallback(() => {
      if (!belongsHere) goBack();
    }, [belongsHere, goBack]),
  );
}
