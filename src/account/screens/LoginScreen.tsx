import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Text } from 'react-native-paper';
import { waitingList } from '../../offline/waitingList';
import { counted } from '../../state/counted';
import { setSessionEndedMessage } from '../../state/slices/appSlice';
import { store, useAppSelector } from '../../state/store';
import {
  type FieldCheck,
  InfoBanner,
  isAccepted,
  MessageDialog,
  PasswordField,
  useAppNavigation,
  useForm,
  useNetworkStatus,
  useRouteParams,
  useSending,
} from '../../ui';
import { twoFactorChallengeFrom } from '../emailCodes/codeRules';
import { AuthenticationService } from '../session/AuthenticationService';
import { finishSignIn } from '../session/finishSignIn';
import { authStyles } from '../signedOut/authScreenStyles';
import { EMAIL_PROBLEM, EmailField } from '../signedOut/EmailField';
import { fieldIcon } from '../signedOut/fieldIcon';
import { GoogleLogin } from '../signedOut/GoogleLogin';
import { FooterLink, TextLink } from '../signedOut/links';
import { ResendConfirmationButton } from '../signedOut/ResendConfirmationButton';
import { SignedOutScreen } from '../signedOut/SignedOutScreen';
import { SubmitButton } from '../signedOut/SubmitButton';
import { NETWORK_ERROR, refusalProblem, useMessage } from '../signedOut/useMessage';
import { useGoBack } from '../useGoBack';

const checks: readonly FieldCheck<{ email: string; password: string }>[] = [
  { field: 'email', problem: ({ email }) => !email.includes('@') && EMAIL_PROBLEM },
  { field: 'password', problem: ({ password }) => !password && 'Password is required' },
];

export function LoginScreen() {
  const navigation = useAppNavigation();
  const goBack = useGoBack();
  const { notice, email: registered } = useRouteParams('LoginScreen') ?? {};
  const form = useForm({ email: '', password: '' }, checks, { stopAtFirst: true });
  const { email, password } = form.values;
  const [resendTo, setResendTo] = useState<string | null>(null);
  const signIn = useSending({ inPlace: true });
  const message = useMessage();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a notice shows once, when it arrives
  useEffect(() => {
    if (!notice) return;
    setResendTo(null);
    message.tell('Sign in again', notice);
    navigation.setParams({ notice: undefined });
  }, [notice]);

  const { change } = form;
  useEffect(() => {
    if (registered) change({ email: registered });
  }, [registered, change]);

  useEffect(
    () => () => {
      store.dispatch(setSessionEndedMessage(null));
    },
    [],
  );

  const authenticateUser = () =>
    signIn.run(() => AuthenticationService.attemptLogin(email, password), {
      // A second step is asked for by a refusal.
      judge: (answer) => {
        if (twoFactorChallengeFrom(answer)) return 'done';
        if (!isAccepted(answer)) return 'refused';
        return answer.data?.accessToken && answer.data.user ? 'done' : 'unknown';
      },
      done: async (answer) => {
        // Whoever has left may be signing in as somebody else by now.
        if (!signIn.inFocus()) return;
        const challenge = twoFactorChallengeFrom(answer);
        if (challenge) navigation.navigate('TwoFactorCodeScreen', { challenge, email });
        else if (answer.data) await finishSignIn(answer.data.accessToken, answer.data.user, email);
      },
      refused: (answer) => {
        if (answer.errorCode !== 'email_not_verified') return refusalProblem(answer);
        setResendTo(email);
        message.tell('Confirm your email', answer.message);
        return null;
      },
      lost: NETWORK_ERROR,
      log: 'Could not sign in',
    });

  return (
    <SignedOutScreen
      onBack={goBack}
      title="Welcome back"
      subtitle="Sign in to continue to your stores"
      notices={<Notices />}
      footer={
        <FooterLink
          text="New here? "
          link="Create an account"
          onPress={() => navigation.navigate('RegisterScreen')}
        />
      }
      sending={signIn}
      dialogs={
        <MessageDialog
          {...message}
          onClose={message.close}
          actions={
            resendTo ? (
              <ResendConfirmationButton
                email={resendTo}
                onSent={(text) => {
                  message.change({ title: 'Confirmation email', text });
                  setResendTo(null);
                }}
                onFailure={(text) => message.change({ text })}
              />
            ) : null
          }
        />
      }
    >
      <EmailField {...form.field('email')} left={fieldIcon('email-outline')} />
      <PasswordField
        label="Password"
        {...form.field('password')}
        left={fieldIcon('lock-outline')}
      />
      <View style={authStyles.linkLine}>
        <TextLink
          label="Forgot Password?"
          onPress={() => navigation.navigate('ForgotPasswordScreen', { email })}
        />
      </View>
      <SubmitButton
        label="Log In"
        busyLabel="Signing In…"
        icon="arrow-right"
        busy={signIn.busy}
        onPress={() => {
          if (form.check()) void authenticateUser();
        }}
      />
      <View style={authStyles.divider}>
        <View style={authStyles.dividerLine} />
        <Text style={authStyles.dividerLabel}>or continue with</Text>
        <View style={authStyles.dividerLine} />
      </View>
      <GoogleLogin />
    </SignedOutScreen>
  );
}

/** Why the user is here, and what holds a sign-in back. */
function Notices() {
  const sessionEnded = useAppSelector((state) => state.app.sessionEndedMessage);
  const { isOffline } = useNetworkStatus();
  const [waitingSales, setWaitingSales] = useState(0);
  const [refusedSales, setRefusedSales] = useState(0);

  useEffect(() => {
    waitingList.countAllUnsent().then(setWaitingSales, () => {});
    waitingList.countRefused().then(setRefusedSales, () => {});
  }, []);

  return (
    <>
      {sessionEnded ? <InfoBanner icon="lock-clock">{sessionEnded}</InfoBanner> : null}
      {isOffline ? (
        <InfoBanner icon="wifi-off">You're offline. You need internet to sign in.</InfoBanner>
      ) : null}
      {waitingSales > 0 ? (
        <InfoBanner icon="cloud-upload-outline">
          {`${waitingSales} ${waitingSales === 1 ? 'sale is' : 'sales are'} waiting on this phone. They are sent after the person who made them signs in here.`}
        </InfoBanner>
      ) : null}
      {refusedSales > 0 ? (
        <InfoBanner icon="cloud-alert-outline">
          {`${counted(refusedSales, 'sale')} on this phone couldn't be sent. Whoever made them can sign in here and press "Try again" on each.`}
        </InfoBanner>
      ) : null}
    </>
  );
}
