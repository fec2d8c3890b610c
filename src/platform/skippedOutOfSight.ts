import type { ViewStyle } from 'react-native';

/** For the cards of long lists that are drawn whole. A phone lays out only what has changed. */
export const skippedOutOfSight: ViewStyle = {};
