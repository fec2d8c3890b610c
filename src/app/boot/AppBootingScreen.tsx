import { useEffect, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { WaitingView } from '../../ui';
import { type BootResult, bootstrapAsync, showSignedOutScreens } from './bootstrap';

const TITLE = 'Failed to boot application';

export function AppBootingScreen() {
  const [result, setResult] = useState<BootResult>('moved');
  const loaders = useAppDataLoader();

  async function boot() {
    setResult('moved');
    try {
      setResult(await bootstrapAsync(loaders));
    } catch (error) {
      logFailure('Boot failed', error);
      setResult('failed');
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: one start for each showing of the screen.
  useEffect(() => void boot(), []);

  const problems = {
    moved: null,
    failed: {
      title: TITLE,
      text: 'Please check your internet connection and try again.',
      onRetry: boot,
    },
    unreadable: {
      title: TITLE,
      text: "This phone couldn't read who is signed in. Try again, or restart the phone.",
      onRetry: boot,
      // What is saved stays: it may be readable when the app starts next.
      otherWay: { label: 'Sign in again', onPress: () => showSignedOutScreens('LoginScreen') },
    },
  };
  return <WaitingView waitingFor="Getting application ready..." problem={problems[result]} />;
}
