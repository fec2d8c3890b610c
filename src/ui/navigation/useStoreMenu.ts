import {
  DrawerActions,
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useMemo } from 'react';
import type { StoreMenuKey, StoreMenuParams } from './appRoutes';

/** The way from any screen of an open store to its menu and to the screens in it. */
export function useStoreMenu(): {
  openMenu: () => void;
  /** Shows a screen of the menu by its key, and closes every screen that lies over the menu's. */
  showMenuScreen: <Key extends StoreMenuKey>(
    screen: Key,
    params?: Key extends keyof StoreMenuParams ? StoreMenuParams[Key] : never,
  ) => void;
} {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return useMemo(
    () => ({
      openMenu: () => navigation.dispatch(DrawerActions.openDrawer()),
      // A plain `navigate` would lay a second store dashboard over the first.
      showMenuScreen: (screen, params) =>
        navigation.dispatch(StackActions.popTo('StoreDashboard', { screen, params })),
    }),
    [navigation],
  );
}
