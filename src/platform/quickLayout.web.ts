import type { ViewStyle } from 'react-native';

/** A browser lays out a whole page anew for one changed text, except for what is marked so and scrolled away. */
export const skippedOutOfSight = {
  contentVisibility: 'auto',
  containIntrinsicSize: 'auto 200px',
} as ViewStyle;

/** In a flex column one changed text has every card measured again, and twice. */
export const plainBlock = { display: 'block' } as unknown as ViewStyle;
