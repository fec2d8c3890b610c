/*
 * Sets up everything the screens rely on, then shows Main inside the navigation container. The
 * theme choice is read once here and goes down two ways: as a ready theme to Paper and the error
 * boundary, and through the preferences context to whatever wants to read or switch it. Nothing is
 * drawn until the fonts are ready.
 */
import { DarkTheme, DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useMemo, useState } from 'react';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { AppUpdateGate } from '../appUpdate/AppUpdateGate';
import { offlineStore } from '../offline/offlineStore';
import { GestureRoot } from '../platform/gestureRoot';
import { KeyboardProvider } from '../platform/keyboard';
import { store } from '../state/store';
import {
  AlertHost,
  appDarkTheme,
  appLightTheme,
  getPersistedTheme,
  MessageBar,
  PreferencesContext,
  persistTheme,
} from '../ui';
import { ErrorBoundary } from './ErrorBoundary';
import { useAppFonts } from './fonts';
import { linking } from './linking';
import { Main } from './Main';
import { navigation } from './navigation';

export function App() {
  const fontsReady = useAppFonts();
  const preferences = useThemePreference();
  const { isThemeDark } = preferences;
  const theme = isThemeDark ? appDarkTheme : appLightTheme;
  // Opens the offline store once, on the first mount, without waiting for the fonts.
  useEffect(() => {
    // The start waits for it soon; who needs it then also learns of a failure.
    offlineStore().catch(() => {});
  }, []);
  // Must stay below the hooks, since React needs the same hooks in the same order on each render.
  if (!fontsReady) return null;
  // The error boundary stands outside PaperProvider, so it is handed the theme as a prop. The
  // update gate, message bar and alerts sit beside the navigation container, so they don't come
  // and go with a screen.
  return (
    <GestureRoot style={{ flex: 1 }}>
      <KeyboardProvider>
        <SafeAreaProvider>
          <PreferencesContext.Provider value={preferences}>
            <Provider store={store}>
              <ErrorBoundary theme={theme}>
                <PaperProvider theme={theme}>
                  <NavigationContainer
                    ref={navigation}
                    linking={linking}
                    theme={isThemeDark ? DarkTheme : DefaultTheme}
                    documentTitle={{ formatter: () => 'Pembra Stores' }}
                  >
                    <Main />
                  </NavigationContainer>
                  <AppUpdateGate />
                  <MessageBar />
                  <AlertHost />
                  <StatusBar style={isThemeDark ? 'light' : 'dark'} />
                </PaperProvider>
              </ErrorBoundary>
            </Provider>
          </PreferencesContext.Provider>
        </SafeAreaProvider>
      </KeyboardProvider>
    </GestureRoot>
  );
}

/** Starts light, and follows the saved choice as soon as it is read. */
function useThemePreference() {
  const [isThemeDark, setIsThemeDark] = useState(false);
  useEffect(() => {
    void getPersistedTheme().then(setIsThemeDark);
  }, []);
  // Keeps the context value the same object until the theme changes, so other renders of App don't
  // make its readers render again.
  return useMemo(
    () => ({
      isThemeDark,
      // Built anew with each change, because it negates the value it was made with: from light,
      // false, it saves and sets true. The switch shows without waiting for the save.
      toggleTheme: () => {
        void persistTheme(!isThemeDark);
        setIsThemeDark(!isThemeDark);
      },
    }),
    [isThemeDark],
  );
}
