import type { LinkingOptions } from '@react-navigation/native';
import { appLinkPrefix } from '../platform/links';

/** The one address that opens a screen: where a sign-in in the browser comes back to. */
export const linking: LinkingOptions<ReactNavigation.RootParamList> = {
  prefixes: [appLinkPrefix()],
  config: { screens: { GooglePostLoginHandler: 'mobile-login/:provider' } as never },
  // Screens read what they show from memory, so no other address could open them again.
  getPathFromState: () => '/',
};
