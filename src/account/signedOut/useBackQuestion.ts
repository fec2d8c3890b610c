import { systemAlert } from '../../platform/alert';
import { useHardwareBack } from '../../ui';
import { useGoBack } from '../useGoBack';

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

  const askBack = () => void ask();
  useHardwareBack(askBack);
  return askBack;
}
