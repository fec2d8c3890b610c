import type MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { Icon as PaperIcon } from 'react-native-paper';

export type IconName = ComponentProps<typeof MaterialCommunityIcons>['name'];

/** Decoration only: the control around it carries the label. */
export function Icon({ name, size, color }: { name: IconName; size: number; color: string }) {
  return <PaperIcon source={name} size={size} color={color} />;
}
