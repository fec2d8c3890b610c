import type { ViewProps } from 'react-native';

/** What a browser's Tab key and screen readers must skip. On a phone, the menu that slides out of sight sees to it. */
export const outOfReach = (isSo: boolean) => ({ inert: isSo }) as ViewProps;
