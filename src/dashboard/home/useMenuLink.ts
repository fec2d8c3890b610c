import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { type StoreMenuKey, useStoreMenu } from '../../ui';

type OpenMenuScreen = ReturnType<typeof useStoreMenu>['showMenuScreen'];

export type MenuLink = (screen: StoreMenuKey) => void;

/** Opens another screen of the store's menu; nothing happens when the user's menu doesn't hold it. */
export function useMenuLink(): OpenMenuScreen {
  const navigation = useNavigation();
  const { showMenuScreen } = useStoreMenu();
  return useCallback(
    (screen, params) => {
      if (navigation.getState()?.routeNames.some((name) => name === screen)) {
        showMenuScreen(screen, params);
      }
    },
    [navigation, showMenuScreen],
  );
}
