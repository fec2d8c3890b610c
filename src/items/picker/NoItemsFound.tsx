import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { useGlass } from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Stands in a list of items that the search or the filter has emptied. */
export function NoItemsFound() {
  const glass = useGlass();
  const { plural } = useBusinessItemLabels();
  return (
    <Text accessibilityLiveRegion="polite" style={[styles.text, { color: glass.mutedFg }]}>
      {`No ${plural} found`}
    </Text>
  );
}

const styles = StyleSheet.create({ text: { marginTop: 32, textAlign: 'center' } });
