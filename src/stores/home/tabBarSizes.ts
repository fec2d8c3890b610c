import { useSafeAreaInsets } from 'react-native-safe-area-context';

export const MAIN_TAB_BAR_HEIGHT = 64;
export const MAIN_TAB_BAR_BOTTOM_MARGIN = 12;
/** How far floating content of a tab keeps from the bottom edge, so that the bar doesn't cover it. */
export const MAIN_TAB_BAR_CLEARANCE = 88;

/** The gap under the tab bar; larger on phones with buttons of their own there. */
export const useTabBarBottom = (): number =>
  Math.max(useSafeAreaInsets().bottom, MAIN_TAB_BAR_BOTTOM_MARGIN);

/** The clearance above such buttons: the tab bar has moved up with them. */
export const useTabBarClearance = (): number =>
  MAIN_TAB_BAR_CLEARANCE - MAIN_TAB_BAR_BOTTOM_MARGIN + useTabBarBottom();
