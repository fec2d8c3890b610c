import { useState } from 'react';
import { useAppSelector } from '../../../state/store';
import { type FieldCheck, judgeSent, PasswordField, useForm, useSending } from '../../../ui';
import { AccountRecoveryService } from '../../session/AccountRecoveryService';
import { finishSignIn } from '../../session/finishSignIn';
import { SignedOutScreen } from '../../signedOut/SignedOutScreen';
import { SubmitButton } from '../../signedOut/SubmitButton';
import { useBackQuestion } from '../../signedOut/useBackQuestion';
import { refusalProblem } from '../../signedOut/useMessage';

const checks: readonly FieldCheck<{ password: string; confirmation: string }>[] = [
  { field: 'password', problem: ({ password }) => !password && 'Password is invalid or missing.' },
  {
    field: 'confirmation',
    problem: ({ password, confirmation }) =>
      confirmation !== password && "Password is missing or doesn't match the one above.",
  },
];

export function NewPasswordScreen() {
  const askBack = useBackQuestion("Are you sure you want to go back? You're almost done");
  const { email, resetCode } = useAppSelector((state) => state.accountRecoverySlice);
  const form = useForm({ password: '', confirmation: '' }, checks, { stopAtFirst: true });
  const [hidden, setHidden] = useState(true);
  const change = useSending({ inPlace: true });

  const recoverPassword = () => {
    if (!form.check()) return;
    const sent = form.values;
    const send = () => AccountRecoveryService.resetPassword(sent.password, email, resetCode);
    void change.run(send, {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.user)),
      done: async ({ data }) => {
        if (!data || !change.inFocus()) return;
        await finishSignIn(data.accessToken, data.user, email);
      },
      showsSent: () => form.shows(sent),
      refused: refusalProblem,
      lost: { happened: 'Your password has been changed', look: 'sign in with it' },
      log: 'Could not change the password',
    });
  };

  return (
    <SignedOutScreen
      onBack={askBack}
      icon="lock-outline"
      title="New password"
      subtitle="Let's get you set up with a new password"
      sending={change}
    >
      <PasswordField
        label="Password"
        {...form.field('password')}
        autoComplete="new-password"
        hidden={hidden}
        onHiddenChange={setHidden}
      />
      <PasswordField
        label="Confirm Password"
        {...form.field('confirmation')}
        autoComplete="new-password"
        hidden={hidden}
        onHiddenChange={setHidden}
      />
      <SubmitButton
        label="Recover Password"
        busyLabel="Recovering…"
        busy={change.busy}
        onPress={recoverPassword}
      />
    </SignedOutScreen>
  );
}
