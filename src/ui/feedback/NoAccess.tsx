import { StyleSheet } from 'react-native';
import { EmptyState } from './EmptyState';

/** Stands in for content that the user has no right to see. */
export const NoAccess = () => (
  <EmptyState
    icon="lock-outline"
    title="You don't have access to this"
    text="Ask the store owner to give you access."
    style={styles.fill}
  />
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
