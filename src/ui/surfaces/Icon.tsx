/*
 * Draws a named icon through Paper's Icon. The names come from the MaterialCommunityIcons props,
 * so a misspelt one fails type checking; the type-only import loads nothing at run time.
 */
import type MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, memo } from 'react';
import { Icon as PaperIcon } from 'react-native-paper';

export type IconName = ComponentProps<typeof MaterialCommunityIcons>['name'];

/** Decoration only: the control around it carries the label. */
export const Icon = memo(function Icon(props: { name: IconName; size: number; color: string }) {
  const { name, size, color } = props;
  return <PaperIcon source={name} size={size} color={color} />;
});
