import type { ViewStyle } from 'react-native';

/* Hints for browsers, which lay out far more than what has changed. A phone doesn't need them. */

/** For the cards of long lists that are drawn whole. */
export const skippedOutOfSight: ViewStyle = {};

/** For what holds them, one under the other. */
export const plainBlock: ViewStyle = {};
