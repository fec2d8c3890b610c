import { type ParamListBase, useNavigationState } from '@react-navigation/native';
import { type StoreMenuKey, type StoreMenuParams, useStoreMenu } from '../../ui';

/** The way to another screen of the store's menu; none when the user's menu doesn't hold it. */
export type MenuLink = <Key extends StoreMenuKey>(
  screen: Key,
  params?: Key extends keyof StoreMenuParams ? StoreMenuParams[Key] : never,
) => (() => void) | undefined;

export function useMenuLink(): MenuLink {
  const held = useNavigationState<ParamListBase, string[]>((state) => state.routeNames);
  const { showMenuScreen } = useStoreMenu();
  return (screen, params) =>
    held.includes(screen) ? () => showMenuScreen(screen, params) : undefined;
}
