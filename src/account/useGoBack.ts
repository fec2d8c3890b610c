import { useAppNavigation } from '../ui';

/** Back to the screen before, or to the landing screen when the app opened on this one. */
export function useGoBack(): () => void {
  const navigation = useAppNavigation();
  return () => (navigation.canGoBack() ? navigation.goBack() : navigation.replace('LandingScreen'));
}
