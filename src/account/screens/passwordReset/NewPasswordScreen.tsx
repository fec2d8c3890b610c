import { useState } from 'react';
import { accessTokenStore } from '../../../server/accessTokenStore';
import { APP_BOOTING_STATE } from '../../../state/appStates';
import { setAppState } from '../../../state/slices/appSlice';
import { store, useAppSelector } from '../../../state/store';
import { MessageDialog, PasswordField, useWrite } from '../../../ui';
import { AccountRecoveryService } from '../../session/AccountRecoveryService';
import { cacheLoggedInUser } from '../../session/cachedUser';
import { SignedOutScreen } from '../../signedOut/SignedOutScreen';
import { SubmitButton } from '../../signedOut/SubmitButton';
import { useBackQuestion } from '../../signedOut/useBackQuestion';
import { refusalTexts, useMessage } from '../../signedOut/useMessage';

export function NewPasswordScreen() {
  const askBack = useBackQuestion("Are you sure you want to go back? You're almost done");
  const { email, resetCode } = useAppSelector((state) => state.accountRecoverySlice);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [hidden, setHidden] = useState(true);
  const [wrong, setWrong] = useState({ password: false, confirmation: false });
  const change = useWrite();
  const message = useMessage();

  const failed = () => message.tell('Error', 'An error occurred. Please try again later.');

  const recoverPassword = () => {
    if (password === '') {
      setWrong({ ...wrong, password: true });
      return;
    }
    const confirmed = confirmation === password;
    setWrong({ password: false, confirmation: !confirmed });
    if (!confirmed) return;

    void change.run(() => AccountRecoveryService.resetPassword(password, email, resetCode), {
      done: async ({ data }) => {
        if (!data?.user) {
          failed();
          return;
        }
        // The start that follows reads the token first, so both must be written by then.
        await accessTokenStore.save(data.accessToken);
        await cacheLoggedInUser({ ...data.user, email: email ?? undefined }, data.accessToken);
        store.dispatch(setAppState(APP_BOOTING_STATE));
      },
      refused: (answer) => message.tell(...refusalTexts(answer)),
      unknown: failed,
    });
  };

  return (
    <SignedOutScreen
      onBack={askBack}
      icon="lock-outline"
      title="New password"
      subtitle="Let's get you set up with a new password"
      dialogs={<MessageDialog {...message} onClose={message.close} />}
    >
      <PasswordField
        label="Password"
        value={password}
        onChangeText={setPassword}
        error={wrong.password && 'Password is invalid or missing.'}
        autoComplete="new-password"
        hidden={hidden}
        onHiddenChange={setHidden}
      />
      <PasswordField
        label="Confirm Password"
        value={confirmation}
        onChangeText={setConfirmation}
        error={wrong.confirmation && "Password is missing or doesn't match the one above."}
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
