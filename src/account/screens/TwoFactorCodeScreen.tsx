import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { TwoFactorChallenge } from '../../state/records';
import { Button, NOT_REACHED, useAppNavigation, useRouteParams, useSending } from '../../ui';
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
  const [info, setInfo] = useState<string | null>(null);
  const check = useSending({ inPlace: true });
  const resend = useSending({ inPlace: true });
  const error = (check.problem ?? resend.problem)?.text;
  const { left, startWait } = useResendCountdown(challenge.resendAfterSeconds);

  const startOver = (notice: string) => {
    if (check.inFocus()) navigation.popTo('LoginScreen', { notice });
    return null;
  };
  const closeProblems = () => {
    check.closeProblem();
    resend.closeProblem();
  };
  const clearTexts = () => {
    closeProblems();
    setInfo(null);
  };

  const checkCode = () => {
    if (!isWholeCode(code)) return;
    clearTexts();
    void check.run(() => SecurityService.verifySignIn(challenge.challengeId, code), {
      judge: ({ httpStatus, body }) =>
        isOkAnswer(httpStatus, body) && body?.data?.accessToken && body.data.user
          ? 'done'
          : 'refused',
      done: async ({ body }) => {
        const { accessToken, user } = body?.data ?? {};
        if (accessToken && user) await finishSignIn(accessToken, user, email);
      },
      refused: ({ httpStatus, body }) =>
        codeCheckStep(httpStatus, body, true) === 'start-over'
          ? startOver(answerMessage(body, RUN_OUT_TEXT))
          : answerMessage(body, 'Could not check the code. Please try again.'),
      lost: NOT_REACHED,
      log: 'Could not check the code',
    });
  };

  const sendNewCode = () => {
    if (left > 0) return;
    clearTexts();
    void resend.run(() => SecurityService.resendSignIn(challenge.challengeId), {
      judge: ({ httpStatus, body }) => (isOkAnswer(httpStatus, body) ? 'done' : 'refused'),
      done: ({ body }) => {
        startWait(resendWaitSeconds(body));
        if (typeof body?.data?.sentTo === 'string') onSentTo(body.data.sentTo);
        setInfo('We sent a new code. Use the newest email.');
      },
      refused: ({ body }) => {
        if (body?.errorCode === 'challenge_invalid') {
          return startOver(answerMessage(body, RUN_OUT_TEXT));
        }
        startWait(resendWaitSeconds(body));
        return answerMessage(body, 'Could not send a new code. Please try again.');
      },
      lost: NOT_REACHED,
      log: 'Could not send a new code',
    });
  };

  return (
    <>
      <EmailCodeInput
        value={code}
        onChange={(typed) => {
          setCode(typed);
          closeProblems();
        }}
        onSubmit={checkCode}
        error={error !== undefined}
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
        busy={resend.busy}
        disabled={check.busy || left > 0}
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
