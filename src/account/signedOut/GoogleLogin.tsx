/*
 * Shows the button that sends the user to Google in the browser and hands the returned code or
 * error to the handler screen. The code isn't traded for a token here.
 */
import { useState } from 'react';
import { signInWithBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { appDarkTheme, Button, useAppNavigation, useIsMounted } from '../../ui';
import { GOOGLE_RETURN_URL, readReturnUrl, startGoogleLogin } from '../session/googleSignIn';
import { authStyles } from './authScreenStyles';

export function GoogleLogin() {
  const navigation = useAppNavigation();
  const [disabled, setDisabled] = useState(false);
  const isMounted = useIsMounted();

  const loginWithGoogle = async () => {
    setDisabled(true);
    try {
      const returned = await signInWithBrowser(await startGoogleLogin(), GOOGLE_RETURN_URL);
      // Without a return address the attempt ends quietly. The focus check keeps a late return
      // from pulling the user away from a screen opened meanwhile.
      if (returned && navigation.isFocused()) {
        const outcome = readReturnUrl(returned);
        navigation.navigate('GooglePostLoginHandler', { provider: 'google', ...outcome });
      }
    } catch (error) {
      // Also reached when the return address holds an escape that can't be decoded.
      logFailure('Google sign-in did not start', error);
    } finally {
      // The button may have gone while the browser was open.
      if (isMounted()) setDisabled(false);
    }
  };

  return (
    <Button
      mode="outlined"
      icon="google"
      disabled={disabled}
      textColor={appDarkTheme.colors.onSurface}
      onPress={loginWithGoogle}
      style={authStyles.submit}
      contentStyle={authStyles.submitContent}
      labelStyle={authStyles.submitLabel}
    >
      Continue with Google
    </Button>
  );
}
