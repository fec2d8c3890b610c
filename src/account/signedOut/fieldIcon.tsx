import { TextInput } from 'react-native-paper';
import type { IconName } from '../../ui';

/**
 * The picture at the start of a text field. Not a component: the field looks for the icon itself.
 * Screen readers and the tab key pass over it.
 */
export const fieldIcon = (icon: IconName) => (
  <TextInput.Icon icon={icon} aria-hidden tabIndex={-1} importantForAccessibility="no" />
);
