/*
 * Shows one failed delivery with its state, error, number of attempts and times, and offers to
 * send it again. The status decides the word, its colour and whether the retry parts appear, while
 * the sending itself is left to the parent through onRetry.
 */
import { StyleSheet, View } from 'react-native';
import type { IntegrationFailure } from '../../state/records';
import {
  localDateTimeText,
  Muted,
  SoftActionButton,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../ui';

interface IntegrationFailureCardProps {
  failure: IntegrationFailure;
  /**
   * True while a retry started from this screen is running. It is separate from the status
   * "retrying", which comes with the record and leaves the button usable.
   */
  retrying: boolean;
  onRetry: () => void;
}

/**
 * Comparing as text makes both the number 1 and the text "1" singular: 1 gives "1 attempt", 0
 * gives "0 attempts".
 */
const attemptsText = (attempts: number): string =>
  `${attempts} attempt${String(attempts) === '1' ? '' : 's'}`;

/** Something that an integration has not got, and when it will be sent again. */
export function IntegrationFailureCard({
  failure,
  retrying,
  onRetry,
}: IntegrationFailureCardProps) {
  const glass = useGlass();
  const { status, lastAttemptAt, nextRetryAt } = failure;
  // Once delivered, nothing is left to send, so the next retry time and the button both go, even
  // if the record still carries a nextRetryAt.
  const hasSucceeded = status === 'succeeded';
  const words: Readonly<Record<string, [word: string, color: string]>> = {
    succeeded: ['Succeeded', glass.successSoftFg],
    abandoned: ['Given up', glass.dangerSoftFg],
    retrying: ['Retrying', glass.mutedFg],
  };
  // A status without an entry above, such as one the service adds later, reads "Queued" in the
  // muted colour.
  const [word, color] = words[status] ?? ['Queued', glass.mutedFg];
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.top}>
        <Strong numberOfLines={1} style={styles.action}>
          {failure.action}
        </Strong>
        <Strong color={color} style={styles.small}>
          {word}
        </Strong>
      </View>
      {failure.error ? (
        <Muted numberOfLines={3} color={glass.dangerSoftFg}>
          {failure.error}
        </Muted>
      ) : null}
      <View style={styles.notes}>
        <Muted style={styles.small}>{attemptsText(failure.attempts)}</Muted>
        {lastAttemptAt ? (
          <Muted style={styles.small}>Last: {localDateTimeText(lastAttemptAt)}</Muted>
        ) : null}
        {nextRetryAt && !hasSucceeded ? (
          <Muted style={styles.small}>Next: {localDateTimeText(nextRetryAt)}</Muted>
        ) : null}
      </View>
      {hasSucceeded ? null : (
        <SoftActionButton
          icon="refresh"
          label={retrying ? 'Retrying…' : 'Retry now'}
          size="sm"
          busy={retrying}
          onPress={onRetry}
          style={styles.button}
        />
      )}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  action: { flex: 1 },
  small: { fontSize: 12.5 },
  notes: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  button: { alignSelf: 'flex-start', marginTop: 4 },
});
