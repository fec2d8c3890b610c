import { useState } from 'react';
import { setResetPasswordCode } from '../../../state/slices/accountRecoverySlice';
import { store, useAppSelector } from '../../../state/store';
import { judgeAccepted, MessageDialog, TextField, useAppNavigation, useSending } from '../../../ui';
import { CODE_LENGTH, cleanCode } from '../../emailCodes/codeRules';
import { AccountRecoveryService } from '../../session/AccountRecoveryService';
import { SignedOutScreen } from '../../signedOut/SignedOutScreen';
import { SubmitButton } from '../../signedOut/SubmitButton';
import { useBackQuestion } from '../../signedOut/useBackQuestion';
import { NETWORK_ERROR, refusalProblem, useMessage } from '../../signedOut/useMessage';

export function PasswordResetCodeVerificationScreen() {
  const navigation = useAppNavigation();
  const askBack = useBackQuestion('Are you sure you want to go back?');
  const email = useAppSelector((state) => state.accountRecoverySlice.email);
  const [code, setCode] = useState('');
  const check = useSending({ inPlace: true });
  const message = useMessage();

  const verifyCode = () => {
    if (code === '') {
      message.tell('Error', 'Please enter the reset code that was sent to your email.');
      return;
    }
    void check.run(() => AccountRecoveryService.verifyResetCode(code, email), {
      judge: judgeAccepted,
      done: () => {
        if (!check.inFocus()) return;
        store.dispatch(setResetPasswordCode(code));
        navigation.navigate('NewPasswordScreen');
      },
      refused: refusalProblem,
      lost: NETWORK_ERROR,
      log: 'Could not check the reset code',
    });
  };

  return (
    <SignedOutScreen
      onBack={askBack}
      icon="email-check-outline"
      title="Check your email"
      subtitle={`Enter the password reset code sent to ${email || 'your email'}.`}
      sending={check}
      dialogs={<MessageDialog {...message} onClose={message.close} />}
    >
      <TextField
        label="Reset Code"
        value={code}
        onChangeText={(typed) => setCode(cleanCode(typed))}
        keyboardType="numeric"
        // Room for a code that is pasted with blanks in it.
        maxLength={CODE_LENGTH + 4}
      />
      <SubmitButton
        label="Verify Code"
        busyLabel="Verifying…"
        busy={check.busy}
        onPress={verifyCode}
      />
    </SignedOutScreen>
  );
}
