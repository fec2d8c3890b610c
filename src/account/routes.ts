import { screen, titledScreen } from '../ui/navigation/routeEntry';
import { ConfirmLinkDeviceScreen } from './screens/deviceLinks/ConfirmLinkDeviceScreen';
import { LinkedDevicesScreen } from './screens/deviceLinks/LinkedDevicesScreen';
import { ScanToLinkScreen } from './screens/deviceLinks/ScanToLinkScreen';
import { GooglePostLoginHandler } from './screens/GooglePostLoginHandler';
import { LandingScreen } from './screens/LandingScreen';
import { LoginScreen } from './screens/LoginScreen';
import * as onboarding from './screens/onboardingScreens';
import { ForgotPasswordScreen } from './screens/passwordReset/ForgotPasswordScreen';
import { NewPasswordScreen } from './screens/passwordReset/NewPasswordScreen';
import { PasswordResetCodeVerificationScreen } from './screens/passwordReset/PasswordResetCodeVerificationScreen';
import { RegisterScreen } from './screens/RegisterScreen';
import { TwoFactorCodeScreen } from './screens/TwoFactorCodeScreen';

/** This folder's screens, by the app state that can reach them. */
export const accountRoutes = {
  auth: [
    screen('LandingScreen', () => LandingScreen),
    screen('LoginScreen', () => LoginScreen),
    screen('ForgotPasswordScreen', () => ForgotPasswordScreen),
    screen('NewPasswordScreen', () => NewPasswordScreen),
    screen('PasswordResetCodeVerificationScreen', () => PasswordResetCodeVerificationScreen),
    screen('GooglePostLoginHandler', () => GooglePostLoginHandler),
    screen('TwoFactorCodeScreen', () => TwoFactorCodeScreen),
    screen('RegisterScreen', () => RegisterScreen),
  ],
  onboarding: [
    screen('OnboardingWelcomeScreen', () => onboarding.WelcomeScreen),
    screen('OnboardingStoresInfoScreen', () => onboarding.StoresInfoScreen),
    screen('OnboardingSalesInfoScreen', () => onboarding.SalesInfoScreen),
    screen('OnboardingInventoryInfoScreen', () => onboarding.InventoryInfoScreen),
    screen('OnboardingReportsInfoScreen', () => onboarding.ReportsInfoScreen),
    screen('OnboardingBusinessAssistantInfoScreen', () => onboarding.BusinessAssistantInfoScreen),
    screen('OnboardingZraTaxationInfoScreen', () => onboarding.ZraTaxationInfoScreen),
  ],
  mainDashboard: [
    titledScreen('ScanToLinkScreen', 'Link a device', () => ScanToLinkScreen),
    titledScreen('ConfirmLinkDeviceScreen', 'Confirm link', () => ConfirmLinkDeviceScreen),
    screen('LinkedDevicesScreen', () => LinkedDevicesScreen),
  ],
};
