import { useState } from 'react';
import { setResetPasswordEmail } from '../../../state/slices/accountRecoverySlice';
import { store } from '../../../state/store';
import {
  judgeAccepted,
  MessageDialog,
  useAppNavigation,
  useRouteParams,
  useSending,
} from '../../../ui';
import { AccountRecoveryService } from '../../session/AccountRecoveryService';
import { EMAIL_PROBLEM, EmailField } from '../../signedOut/EmailField';
import { FooterLink } from '../../signedOut/links';
import { SignedOutScreen } from '../../signedOut/SignedOutScreen';
import { SubmitButton } from '../../signedOut/SubmitButton';
import { NETWORK_ERROR, refusalProblem, useMessage } from '../../signedOut/useMessage';
import { useGoBack } from '../../useGoBack';

export function ForgotPasswordScreen() {
  const navigation = useAppNavigation();
  const goBack = useGoBack();
  const [email, setEmail] = useState(useRouteParams('ForgotPasswordScreen')?.email ?? '');
  const [emailIsWrong, setEmailIsWrong] = useState(false);
  const request = useSending({ inPlace: true });
  const message = useMessage();

  const requestCode = () => {
    setEmailIsWrong(!email.includes('@'));
    if (!email.includes('@')) return;
    void request.run(() => AccountRecoveryService.requestResetCode(email), {
      // A failing server has sent or checked nothing, and says so better than a text about the network.
      judge: judgeAccepted,
      done: () => {
        // By now a code may be on its way to another address.
        if (!request.inFocus()) return;
        store.dispatch(setResetPasswordEmail(email));
        message.tell(
          'Reset Code Sent',
          `A reset code has been sent to your email address: ${email}`,
        );
        navigation.navigate('PasswordResetCodeVerificationScreen');
      },
      refused: refusalProblem,
      lost: NETWORK_ERROR,
      log: 'Could not request a reset code',
    });
  };

  return (
    <SignedOutScreen
      onBack={goBack}
      icon="lock-reset"
      title="Password recovery"
      subtitle="Enter your email and we'll send you a reset code"
      footer={<FooterLink text="Remembered it? " link="Back to Log In" onPress={goBack} />}
      sending={request}
      dialogs={<MessageDialog {...message} icon="lock-reset" onClose={message.close} />}
    >
      <EmailField value={email} onChangeText={setEmail} error={emailIsWrong && EMAIL_PROBLEM} />
      <SubmitButton
        label="Send Reset Code"
        busyLabel="Sending…"
        busy={request.busy}
        onPress={requestCode}
      />
    </SignedOutScreen>
  );
}
