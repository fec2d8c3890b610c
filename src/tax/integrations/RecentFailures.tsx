/*
 * Lists what an integration failed to receive and lets single entries be sent again. Gaining focus
 * loads the failures into the store, under the integration's key, and the list is drawn from
 * there. A retry runs in its own row, and its result is told in a short message.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import type { IntegrationFailure } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { EmptyState, SectionTitle, SurfaceCard, useSending } from '../../ui';
import { say } from '../say';
import { IntegrationFailureCard } from './IntegrationFailureCard';

interface RecentFailuresProps {
  storeId: RecordId;
  integrationKey: string;
}

/** What the integration has not got lately; nothing at all when the service can't tell. */
export function RecentFailures({ storeId, integrationKey }: RecentFailuresProps) {
  const { loadIntegrationFailures } = useAppDataLoader();
  const isAvailable = useAppSelector((state) => state.integrations.failuresAvailable);
  const page = useAppSelector((state) => state.integrations.failures[integrationKey]);
  useFocusEffect(
    useCallback(() => {
      // The callback changes with the store or the integration, so switching either one while the
      // screen has focus loads again.
      void loadIntegrationFailures(storeId, integrationKey);
    }, [loadIntegrationFailures, storeId, integrationKey]),
  );

  // Covers two cases: the service doesn't offer failures, or the first page for this key hasn't
  // arrived. The empty state below therefore appears just when a loaded page holds no failures.
  if (!isAvailable || !page) return null;
  // The heading shows the total given with the page, not the number of cards drawn.
  const { failures, total } = page;
  return (
    <>
      <SectionTitle>{total > 0 ? `Recent failures (${total})` : 'Recent failures'}</SectionTitle>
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
  const { retryIntegrationFailure, loadIntegrationFailures } = useAppDataLoader();
  // Made a number once, so the lock name below and the request use the same id.
  const id = Number(failure.integrationDispatchFailureId);
  // The failure's id is part of the name, so a retry under way marks this row as busy and not its
  // neighbours.
  const { busy, run } = useSending({ things: [`integration-failure:${id}`] });
  const retry = () =>
    run(() => retryIntegrationFailure(storeId, integrationKey, id), {
      // An empty message falls back to a fixed text too, because || is used and not ??.
      done: ({ message }) => say(message || 'Retried.', 5000),
      refused: ({ message }) => message || 'Retry failed.',
      lost: { happened: 'The record has been sent', look: 'look at its status' },
      // When no answer came, the record may have been sent all the same; loading the list again
      // shows its present status.
      lookAgain: () => loadIntegrationFailures(storeId, integrationKey),
      log: 'Integration retry failed',
    });
  return <IntegrationFailureCard failure={failure} retrying={busy} onRetry={() => void retry()} />;
}
