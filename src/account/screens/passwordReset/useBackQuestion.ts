import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { systemAlert } from '../../../platform/alert';
import { onHardwareBack } from '../../../platform/hardwareBack';
import { useGoBack } from '../../routeParams';

/** Asks before the screen is left. The phone's back button asks too, while the screen is on top. */
export function useBackQuestion(message: string): () => void {
  const goBack = useGoBack();

  const ask = async () => {
    const answer = await systemAlert({
      title: 'Hold on!',
      message,
      choices: [
        { key: 'no', label: 'No' },
        { key: 'yes', label: 'Yes' },
      ],
    });
    if (answer === 'yes') goBack();
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the question is the same after every drawing
  const listen = useCallback(
    () =>
      onHardwareBack(() => {
        void ask();
        return true;
      }),
    [],
  );
  useFocusEffect(listen);

  return () => void ask();
}
