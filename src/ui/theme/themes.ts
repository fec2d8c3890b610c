import type { MD3Theme } from 'react-native-paper';
import { paperFonts } from './fonts';

export type AppTheme = MD3Theme;

/** What the kit's own themes hold as well. Importing them would run the code of all its controls at the start. */
const version = { version: 3, isV3: true, animation: { scale: 1 } } as const;

export const appLightTheme: AppTheme = {
  ...version,
  dark: false,
  roundness: 2,
  fonts: paperFonts,
  colors: {
    primary: 'rgb(0, 95, 175)',
    onPrimary: 'rgb(255, 255, 255)',
    primaryContainer: 'rgb(212, 227, 255)',
    onPrimaryContainer: 'rgb(0, 28, 58)',
    secondary: 'rgb(84, 95, 113)',
    onSecondary: 'rgb(255, 255, 255)',
    secondaryContainer: 'rgb(216, 227, 248)',
    onSecondaryContainer: 'rgb(17, 28, 43)',
    tertiary: 'rgb(0, 104, 116)',
    onTertiary: 'rgb(255, 255, 255)',
    tertiaryContainer: 'rgb(188, 236, 245)',
    onTertiaryContainer: 'rgb(0, 31, 36)',
    error: 'rgb(186, 26, 26)',
    onError: 'rgb(255, 255, 255)',
    errorContainer: 'rgb(255, 218, 214)',
    onErrorContainer: 'rgb(65, 0, 2)',
    background: 'rgb(253, 252, 255)',
    onBackground: 'rgb(26, 28, 30)',
    surface: 'rgb(253, 252, 255)',
    onSurface: 'rgb(26, 28, 30)',
    surfaceVariant: 'rgb(224, 226, 236)',
    onSurfaceVariant: 'rgb(67, 71, 78)',
    outline: 'rgb(116, 119, 127)',
    outlineVariant: 'rgb(195, 198, 207)',
    shadow: 'rgb(0, 0, 0)',
    scrim: 'rgb(0, 0, 0)',
    inverseSurface: 'rgb(30, 41, 59)',
    inverseOnSurface: 'rgb(241, 245, 249)',
    inversePrimary: 'rgb(165, 200, 255)',
    surfaceDisabled: 'rgba(26, 28, 30, 0.12)',
    onSurfaceDisabled: 'rgba(26, 28, 30, 0.38)',
    backdrop: 'rgba(15, 23, 42, 0.45)',
    elevation: {
      level0: 'transparent',
      level1: 'rgb(244, 247, 252)',
      level2: 'rgb(248, 250, 254)',
      level3: 'rgb(250, 252, 255)',
      level4: 'rgb(241, 245, 251)',
      level5: 'rgb(236, 242, 250)',
    },
  },
};

export const appDarkTheme: AppTheme = {
  ...version,
  dark: true,
  roundness: 2,
  fonts: paperFonts,
  colors: {
    primary: 'rgba(16, 126, 216, 1)',
    onPrimary: 'rgba(255, 255, 255, 1)',
    primaryContainer: 'rgb(0, 71, 134)',
    onPrimaryContainer: 'rgb(212, 227, 255)',
    secondary: 'rgb(188, 199, 220)',
    onSecondary: 'rgb(39, 49, 65)',
    secondaryContainer: 'rgb(40, 54, 78)',
    onSecondaryContainer: 'rgb(216, 227, 248)',
    tertiary: 'rgb(130, 211, 224)',
    onTertiary: 'rgb(0, 54, 61)',
    tertiaryContainer: 'rgb(0, 79, 88)',
    onTertiaryContainer: 'rgb(188, 236, 245)',
    error: 'rgb(255, 180, 171)',
    onError: 'rgb(105, 0, 5)',
    errorContainer: 'rgb(147, 0, 10)',
    onErrorContainer: 'rgb(255, 218, 214)',
    background: 'rgb(16, 16, 20)',
    onBackground: 'rgb(230, 225, 229)',
    surface: 'rgb(16, 16, 20)',
    onSurface: 'rgb(230, 225, 229)',
    surfaceVariant: 'rgb(44, 48, 57)',
    onSurfaceVariant: 'rgb(195, 198, 207)',
    outline: 'rgba(63, 104, 186, 1)',
    outlineVariant: 'rgb(55, 60, 72)',
    shadow: 'rgb(0, 0, 0)',
    scrim: 'rgb(0, 0, 0)',
    inverseSurface: 'rgb(226, 232, 240)',
    inverseOnSurface: 'rgb(30, 41, 59)',
    inversePrimary: 'rgb(0, 95, 175)',
    surfaceDisabled: 'rgba(230, 225, 229, 0.12)',
    onSurfaceDisabled: 'rgba(230, 225, 229, 0.38)',
    backdrop: 'rgba(0, 0, 0, 0.6)',
    elevation: {
      level0: 'transparent',
      level1: 'rgb(22, 24, 31)',
      level2: 'rgb(26, 29, 38)',
      level3: 'rgb(29, 33, 44)',
      level4: 'rgb(31, 35, 47)',
      level5: 'rgb(34, 39, 52)',
    },
  },
};

const appDarkDialogTheme: AppTheme = {
  ...appDarkTheme,
  colors: {
    ...appDarkTheme.colors,
    primary: 'rgb(147, 197, 253)',
    onPrimary: 'rgb(0, 28, 58)',
  },
};

/** The dark theme's blue is too dim for the text buttons of a dialog, whose ground is lighter than a screen's. */
export const onDialogs = (theme: AppTheme): AppTheme => (theme.dark ? appDarkDialogTheme : theme);
