import { type RouteEntry, screen, titledScreen } from '../ui/navigation/routeEntry';
import { ConfirmLinkDeviceScreen } from './screens/deviceLinks/ConfirmLinkDeviceScreen';
import { LinkedDevicesScreen } from './screens/deviceLinks/LinkedDevicesScreen';
import { ScanToLinkScreen } from './screens/deviceLinks/ScanToLinkScreen';
import { GooglePostLoginHandler } from './screens/GooglePostLoginHandler';
import { LandingScreen } from './screens/LandingScreen';
import { LoginScreen } from './screens/LoginScreen';
import * as slides from './screens/onboarding/slideScreens';
import { ForgotPasswordScreen } from './screens/passwordReset/ForgotPasswordScreen';
import { NewPasswordScreen } from './screens/passwordReset/NewPasswordScreen';
import { PasswordResetCodeVerificationScreen } from './screens/passwordReset/PasswordResetCodeVerificationScreen';
import { RegisterScreen } from './screens/RegisterScreen';
import { TwoFactorCodeScreen } from './screens/TwoFactorCodeScreen';

export type { AccountRouteParams } from './routeParams';

/** This folder's screens, by the app state that can reach them. */
export const accountRoutes: Record<'auth' | 'onboarding' | 'mainDashboard', RouteEntry[]> = {
  auth: [
    screen('LandingScreen', LandingScreen),
    screen('LoginScreen', LoginScreen),
    screen('ForgotPasswordScreen', ForgotPasswordScreen),
    screen('NewPasswordScreen', NewPasswordScreen),
    screen('PasswordResetCodeVerificationScreen', PasswordResetCodeVerificationScreen),
    screen('GooglePostLoginHandler', GooglePostLoginHandler),
    screen('TwoFactorCodeScreen', TwoFactorCodeScreen),
    screen('RegisterScreen', RegisterScreen),
  ],
  onboarding: [
    screen('OnboardingWelcomeScreen', slides.WelcomeScreen),
    screen('OnboardingStoresInfoScreen', slides.StoresInfoScreen),
    screen('OnboardingSalesInfoScreen', slides.SalesInfoScreen),
    screen('OnboardingInventoryInfoScreen', slides.InventoryInfoScreen),
    screen('OnboardingReportsInfoScreen', slides.ReportsInfoScreen),
    screen('OnboardingBusinessAssistantInfoScreen', slides.BusinessAssistantInfoScreen),
    screen('OnboardingZraTaxationInfoScreen', slides.ZraTaxationInfoScreen),
  ],
  mainDashboard: [
    titledScreen('ScanToLinkScreen', 'Link a device', ScanToLinkScreen),
    titledScreen('ConfirmLinkDeviceScreen', 'Confirm link', ConfirmLinkDeviceScreen),
    screen('LinkedDevicesScreen', LinkedDevicesScreen),
  ],
};
