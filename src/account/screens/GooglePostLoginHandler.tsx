import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { logFailure } from '../../platform/log';
import { apiErrorText, passingTrouble } from '../../server/envelope';
import { APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { store } from '../../state/store';
import {
  AppLogo,
  appBootingScreenStyles,
  GridBackground,
  NOT_REACHED,
  useAppNavigation,
  useRouteParams,
  WaitingView,
} from '../../ui';
import { AuthenticationService } from '../session/AuthenticationService';
import { finishSignIn } from '../session/finishSignIn';
import { exchangeGoogleCode, GoogleSignInRefused } from '../session/googleSignIn';

const FAILURE_SHOWN_MS = 3000;
const UNKNOWN_FAILURE = 'An error occurred during login';

/** Takes over when the browser comes back from a sign-in with Google. */
export function GooglePostLoginHandler() {
  const { colors } = useTheme();
  const navigation = useAppNavigation();
  const { code, error } = useRouteParams('GooglePostLoginHandler') ?? {};
  const [failure, setFailure] = useState<string | null>(null);

  useEffect(() => {
    const signIn = async () => {
      if (error !== undefined || !code) {
        throw new GoogleSignInRefused('Google sign-in did not finish. Please try again.');
      }
      const result = await exchangeGoogleCode(code);
      // Whoever has left may be signing in as somebody else by now.
      if (!navigation.isFocused()) return;
      if (result.kind === 'two-factor') {
        navigation.replace('TwoFactorCodeScreen', { challenge: result.challenge, email: null });
        return;
      }
      const { accessToken } = result;
      const answer = await AuthenticationService.getUserWithAccessToken(accessToken);
      const user = answer.data?.user;
      if (!user) {
        const trouble = passingTrouble(answer.httpStatus);
        throw new GoogleSignInRefused(apiErrorText(answer, trouble ?? UNKNOWN_FAILURE));
      }
      if (navigation.isFocused()) await finishSignIn(accessToken, user, user.emailId);
    };

    const showFailure = (reason: unknown) => {
      logFailure('Error during Google login', reason);
      setFailure(reason instanceof GoogleSignInRefused ? reason.message : NOT_REACHED);
      setTimeout(() => {
        if (store.getState().app.appState !== APP_LOGGED_OUT_STATE) return;
        // Without a source the move also works after the user has left this screen.
        navigation.dispatch({ ...StackActions.popTo('LoginScreen'), source: undefined });
      }, FAILURE_SHOWN_MS);
    };

    setFailure(null);
    signIn().catch(showFailure);
  }, [code, error, navigation]);

  if (failure === null) return <WaitingView waitingFor="Logging in" />;
  return (
    <View style={[appBootingScreenStyles.container, { backgroundColor: colors.background }]}>
      <GridBackground />
      <AppLogo style={appBootingScreenStyles.pembraLogo} />
      <Text variant="titleMedium" accessibilityRole="alert" style={styles.failure}>
        {failure}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  failure: { textAlign: 'center', marginTop: 30, marginHorizontal: 24 },
});
