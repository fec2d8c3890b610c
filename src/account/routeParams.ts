import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { TwoFactorChallenge } from './emailCodes/codeRules';

/** What the screens of this folder are opened with. */
type AccountRouteParams = {
  LandingScreen: undefined;
  LoginScreen: { notice?: string } | undefined;
  ForgotPasswordScreen: undefined;
  NewPasswordScreen: undefined;
  PasswordResetCodeVerificationScreen: undefined;
  GooglePostLoginHandler: { provider?: string; code?: string; error?: string } | undefined;
  /** The e-mail is null after a sign-in with Google. */
  TwoFactorCodeScreen: { challenge: TwoFactorChallenge | null; email: string | null } | undefined;
  RegisterScreen: undefined;

  OnboardingWelcomeScreen: undefined;
  OnboardingStoresInfoScreen: undefined;
  OnboardingSalesInfoScreen: undefined;
  OnboardingInventoryInfoScreen: undefined;
  OnboardingReportsInfoScreen: undefined;
  OnboardingBusinessAssistantInfoScreen: undefined;
  OnboardingZraTaxationInfoScreen: undefined;

  LinkedDevicesScreen: undefined;
  ScanToLinkScreen: undefined;
  ConfirmLinkDeviceScreen: { code: string };
};

export const useAccountNavigation = () =>
  useNavigation<NativeStackNavigationProp<AccountRouteParams>>();

export const useAccountRoute = <Name extends keyof AccountRouteParams>() =>
  useRoute<RouteProp<AccountRouteParams, Name>>();

/** Back to the screen before, or to the landing screen when the app opened on this one. */
export function useGoBack(): () => void {
  const navigation = useAccountNavigation();
  return () => (navigation.canGoBack() ? navigation.goBack() : navigation.replace('LandingScreen'));
}
