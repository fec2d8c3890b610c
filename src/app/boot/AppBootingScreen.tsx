import { useEffect, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { WaitingView } from '../../ui';
import { bootstrapAsync } from './bootstrap';

export function AppBootingScreen() {
  const [failed, setFailed] = useState(false);
  const loaders = useAppDataLoader();

  async function boot() {
    setFailed(false);
    try {
      setFailed((await bootstrapAsync(loaders)) === 'failed');
    } catch (error) {
      logFailure('Boot failed', error);
      setFailed(true);
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: one start for each showing of the screen.
  useEffect(() => void boot(), []);

  return (
    <WaitingView
      waitingFor="Getting application ready..."
      problem={
        failed
          ? {
              title: 'Failed to boot application',
              text: 'Please check your internet connection and try again.',
              onRetry: boot,
            }
          : null
      }
    />
  );
}
