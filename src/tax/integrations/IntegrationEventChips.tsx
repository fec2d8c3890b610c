/*
 * Shows events as a wrapping row of badges, or a sentence when there are none; a list left out
 * counts as empty. The raw event is the React key, so it must not repeat.
 */
import { StyleSheet, View } from 'react-native';
import { Badge, Muted } from '../../ui';
import { eventText } from './integrationLook';

/** What an integration is told about. */
export function IntegrationEventChips({ events = [] }: { events?: readonly string[] }) {
  if (events.length === 0) return <Muted>This integration does not react to any events yet.</Muted>;
  return (
    <View style={styles.chips}>
      {events.map((event) => (
        <Badge key={event} variant="muted" label={eventText(event)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
