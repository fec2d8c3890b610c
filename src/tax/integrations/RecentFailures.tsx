import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import type { IntegrationFailure } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { EmptyState, SectionTitle, SurfaceCard, useWrite } from '../../ui';
import { say } from '../say';
import { IntegrationFailureCard } from './IntegrationFailureCard';

interface RecentFailuresProps {
  storeId: RecordId;
  integrationKey: string;
}

const tell = (text: string) => say(text, 5000);

/** What the integration has not got lately; nothing at all when the service can't tell. */
export function RecentFailures({ storeId, integrationKey }: RecentFailuresProps) {
  const { loadIntegrationFailures } = useAppDataLoader();
  const isAvailable = useAppSelector((state) => state.integrations.failuresAvailable);
  const page = useAppSelector((state) => state.integrations.failures[integrationKey]);
  useFocusEffect(
    useCallback(() => {
      void loadIntegrationFailures(storeId, integrationKey);
    }, [loadIntegrationFailures, storeId, integrationKey]),
  );

  if (!isAvailable) return null;
  const failures = page?.failures ?? [];
  return (
    <>
      <SectionTitle>
        {page && page.total > 0 ? `Recent failures (${page.total})` : 'Recent failures'}
      </SectionTitle>
      {failures.length === 0 ? (
        <SurfaceCard>
          <EmptyState
            icon="check"
            text="Nothing has failed to send. Anything that does is retried automatically."
          />
        </SurfaceCard>
      ) : null}
      {failures.map((failure) => (
        <Failure
          key={failure.integrationDispatchFailureId}
          failure={failure}
          storeId={storeId}
          integrationKey={integrationKey}
        />
      ))}
    </>
  );
}

/** Each is sent again on its own, whatever the others do. */
function Failure({
  failure,
  storeId,
  integrationKey,
}: RecentFailuresProps & { failure: IntegrationFailure }) {
  const { retryIntegrationFailure } = useAppDataLoader();
  const write = useWrite();
  const id = Number(failure.integrationDispatchFailureId);
  const retry = () =>
    write.run(() => retryIntegrationFailure(storeId, integrationKey, id), {
      done: ({ message }) => tell(message || 'Retried.'),
      refused: ({ message }) => tell(message || 'Retry failed.'),
      unknown: (error) => {
        logFailure('Integration retry failed', error);
        tell('Retry failed. Please check your connection and try again.');
      },
    });
  return (
    <IntegrationFailureCard failure={failure} retrying={write.busy} onRetry={() => void retry()} />
  );
}
