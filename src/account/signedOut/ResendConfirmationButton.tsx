/*
 * Asks the service for another confirmation email and reports the outcome through the two
 * callbacks, showing no message itself. The button is busy from the press until the answer or the
 * failure.
 */
import { useState } from 'react';
import { Button, isAccepted } from '../../ui';
import { AuthenticationService } from '../session/AuthenticationService';
import { refusalProblem } from './useMessage';

type Props = {
  email: string;
  onSent: (text: string) => void;
  /** The button stays, for another try. */
  onFailure: (text: string) => void;
};

export function ResendConfirmationButton({ email, onSent, onFailure }: Props) {
  const [busy, setBusy] = useState(false);

  const resendConfirmationEmail = async () => {
    setBusy(true);
    try {
      const answer = await AuthenticationService.resendConfirmationEmail(email);
      if (isAccepted(answer)) {
        onSent(
          answer.message ||
            'If that account exists and is not confirmed yet, we have sent a new link.',
        );
      } else {
        // A refusal with a message but no reason has an empty text; its message is then the title,
        // which is passed on instead.
        const { title, text } = refusalProblem(answer);
        onFailure(text || title);
      }
    } catch {
      // Here the request threw, so there is no answer to quote.
      onFailure('Could not send the email. Please check your connection and try again.');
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
