import { View } from 'react-native';
import { EmptyState } from '../feedback/EmptyState';

interface NothingFoundProps {
  /** What narrows the list, and so what to change. */
  word?: boolean;
  period?: boolean;
  filter?: boolean;
  /** What isn't in the list though it exists. */
  leftOut?: string;
  /** The service may have more, but couldn't be asked. */
  isPhoneAlone?: boolean;
  /** Without its icon, for a small list. */
  isSmall?: boolean;
}

/**
 * Stands in a list that a search or filter has emptied, where a text that speaks of the whole list would deny
 * what is there.
 */
export function NothingFound(props: NothingFoundProps) {
  const { word, period, filter, leftOut, isPhoneAlone, isSmall } = props;
  const others = [word && 'word', period && 'period', filter && 'filter'].filter(Boolean);
  return (
    <View accessibilityLiveRegion="polite">
      <EmptyState
        icon={isSmall ? undefined : 'magnify'}
        title={`Nothing found${isPhoneAlone ? ' on this phone' : ''}`}
        text={[`Try another ${others.join(' or another ')}.`, leftOut].filter(Boolean).join(' ')}
      />
    </View>
  );
}
