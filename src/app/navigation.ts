import { createNavigationContainerRef } from '@react-navigation/native';

export const navigation = createNavigationContainerRef();

/** False on a first screen, which has none under it. */
export function leaveScreen(): boolean {
  if (!navigation.isReady() || !navigation.canGoBack()) return false;
  navigation.goBack();
  return true;
}
