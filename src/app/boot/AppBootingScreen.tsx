import { useEffect, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { WaitingView } from '../../ui';
import { type BootResult, bootstrapAsync, signInAgain } from './bootstrap';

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

  const problem = result === 'moved' ? null : { title: TITLE, onRetry: boot, ...wayOutOf(result) };
  return <WaitingView waitingFor="Getting application ready..." problem={problem} />;
}

function wayOutOf(result: Exclude<BootResult, 'moved'>) {
  if (result === 'failed') return { text: 'Please check your internet connection and try again.' };
  return {
    text:
      result === 'unreadable'
        ? "This phone couldn't read who is signed in. Try again, or restart the phone."
        : result.refusal,
    otherWay: { label: 'Sign in again', onPress: signInAgain },
  };
}
