import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';

/**
 * Uses the start's pause for what is slow the first time: the icons' large font, and the names of months in the
 * phone's language. The first screens that show them then needn't wait.
 */
export function readAhead(): void {
  MaterialCommunityIcons.loadFont().catch(() => {});
  new Date().toLocaleString(undefined, { month: 'long' });
}
