import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Text } from 'react-native-paper';
import type { TwoFactorChallenge } from '../../state/records';
import { doneWhen, NOT_REACHED, useAppNavigation, useRouteParams, useWrite } from '../../ui';
import {
  answerMessage,
  codeCheckStep,
  isOkAnswer,
  isWholeCode,
  resendLabel,
  resendWaitSeconds,
  sentToText,
} from '../emailCodes/codeRules';
import { EmailCodeInput } from '../emailCodes/EmailCodeInput';
import { SecurityService } from '../emailCodes/SecurityService';
import { useResendCountdown } from '../emailCodes/useResendCountdown';
import { finishSignIn } from '../session/finishSignIn';
import { authStyles, fieldGround } from '../signedOut/authScreenStyles';
import { SignedOutScreen } from '../signedOut/SignedOutScreen';
import { SubmitButton } from '../signedOut/SubmitButton';

const RUN_OUT_TEXT = 'This sign-in has run out. Sign in again.';

export function TwoFactorCodeScreen() {
  const navigation = useAppNavigation();
  const { challenge = null, email = null } = useRouteParams('TwoFactorCodeScreen') ?? {};
  const [sentTo, setSentTo] = useState(challenge?.sentTo);
  const backToSignIn = () => navigation.popTo('LoginScreen');

  return (
    <SignedOutScreen
      onBack={backToSignIn}
      backLabel="Back to sign in"
      icon="email-lock-outline"
      title="Check your email"
      subtitle={sentToText(sentTo, 'Enter it to finish signing in.')}
      footer={
        <Text style={[authStyles.footerText, styles.footer]}>
          The code works for 10 minutes. Check your spam folder too.
        </Text>
      }
    >
      {challenge ? (
        <CodeForm challenge={challenge} email={email} onSentTo={setSentTo} />
      ) : (
        <>
          <Text style={[authStyles.error, styles.runOut]}>{RUN_OUT_TEXT}</Text>
          <Button mode="contained" onPress={backToSignIn} style={authStyles.submit}>
            Back to sign in
          </Button>
        </>
      )}
    </SignedOutScreen>
  );
}

type FormProps = {
  challenge: TwoFactorChallenge;
  email: string | null;
  onSentTo: (address: string) => void;
};

function CodeForm({ challenge, email, onSentTo }: FormProps) {
  const navigation = useAppNavigation();
  const [code, setCode] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [info, setInfo] = useState<string | null>(null);
  const check = useWrite();
  const resend = useWrite();
  const { left, startWait } = useResendCountdown(challenge.resendAfterSeconds);

  const startOver = (notice: string) => {
    if (check.inFocus()) navigation.popTo('LoginScreen', { notice });
  };
  const unknown = () => setError(NOT_REACHED);
  const clearTexts = () => {
    setError(null);
    setInfo(null);
  };

  const checkCode = () => {
    if (!isWholeCode(code)) return;
    clearTexts();
    void check.run(() => SecurityService.verifySignIn(challenge.challengeId, code), {
      judge: doneWhen(() => true),
      done: async ({ httpStatus, body }) => {
        const step = codeCheckStep(httpStatus, body, true);
        const { accessToken, user } = body?.data ?? {};
        if (step === 'start-over') startOver(answerMessage(body, RUN_OUT_TEXT));
        else if (step === 'ok' && accessToken && user) {
          await finishSignIn(accessToken, user, email);
        } else setError(answerMessage(body, 'Could not check the code. Please try again.'));
      },
      refused: () => {},
      unknown,
    });
  };

  const sendNewCode = () => {
    if (left > 0) return;
    clearTexts();
    void resend.run(() => SecurityService.resendSignIn(challenge.challengeId), {
      judge: doneWhen(() => true),
      done: ({ httpStatus, body }) => {
        if (body?.errorCode === 'challenge_invalid') {
          startOver(answerMessage(body, RUN_OUT_TEXT));
          return;
        }
        startWait(resendWaitSeconds(body));
        if (isOkAnswer(httpStatus, body)) {
          if (typeof body?.data?.sentTo === 'string') onSentTo(body.data.sentTo);
          setInfo('We sent a new code. Use the newest email.');
        } else setError(answerMessage(body, 'Could not send a new code. Please try again.'));
      },
      refused: () => {},
      unknown,
    });
  };

  return (
    <>
      <EmailCodeInput
        value={code}
        onChange={(typed) => {
          setCode(typed);
          setError(null);
        }}
        onSubmit={checkCode}
        error={error !== null}
        disabled={check.busy}
        autoFocus
        style={styles.field}
      />
      {error ? (
        <Text accessibilityRole="alert" style={[authStyles.error, styles.belowField]}>
          {error}
        </Text>
      ) : null}
      {info ? <Text style={authStyles.info}>{info}</Text> : null}
      <View style={styles.space} />
      <SubmitButton
        label="Sign in"
        busyLabel="Checking…"
        icon="check"
        busy={check.busy}
        disabled={!isWholeCode(code)}
        onPress={checkCode}
      />
      <Button
        icon="email-sync-outline"
        loading={resend.busy}
        disabled={resend.busy || check.busy || left > 0}
        onPress={sendNewCode}
        style={styles.resend}
      >
        {resendLabel(left)}
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  field: { backgroundColor: fieldGround({ dark: true }) },
  belowField: { marginTop: 6 },
  space: { height: 14 },
  resend: { marginTop: 10 },
  runOut: { marginBottom: 14 },
  footer: { marginTop: 20 },
});
