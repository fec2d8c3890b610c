import { useState } from 'react';
import { Button } from '../../ui';
import { AuthenticationService } from '../session/AuthenticationService';

type Props = {
  email: string;
  onAnswer: (text: string) => void;
  /** The button stays, for another try. */
  onNoAnswer: (text: string) => void;
};

export function ResendConfirmationButton({ email, onAnswer, onNoAnswer }: Props) {
  const [busy, setBusy] = useState(false);

  const resendConfirmationEmail = async () => {
    setBusy(true);
    try {
      const { message } = await AuthenticationService.resendConfirmationEmail(email);
      onAnswer(
        message || 'If that account exists and is not confirmed yet, we have sent a new link.',
      );
    } catch {
      onNoAnswer('Could not send the email. Please check your connection and try again.');
    } finally {
      setBusy(false);
    }
  };

  return (
    <Button busy={busy} onPress={resendConfirmationEmail}>
      Resend confirmation email
    </Button>
  );
}
