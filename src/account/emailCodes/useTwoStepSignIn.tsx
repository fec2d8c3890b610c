import { useCallback, useEffect, useRef, useState } from 'react';
import { NOT_REACHED, showMessage, useIsMounted } from '../../ui';
import {
  answerMessage,
  codeCheckStep,
  isOkAnswer,
  resendWaitSeconds,
  sentToText,
} from './codeRules';
import { EmailCodeDialog, type ResendOutcome } from './EmailCodeDialog';
import { SecurityService } from './SecurityService';

type Action = 'enable' | 'disable';

interface OpenDialog {
  action: Action;
  intro: string;
  waitSeconds: number;
  message: string | null;
}

const DIALOG_TEXTS: Record<Action, { title: string; confirmLabel: string }> = {
  enable: { title: 'Turn on two-step sign-in', confirmLabel: 'Turn on' },
  disable: { title: 'Turn off two-step sign-in', confirmLabel: 'Turn off' },
};

/** The switch that makes sign-ins on new devices ask for an e-mailed code. `element` must be shown. */
export function useTwoStepSignIn() {
  const [shown, setShown] = useState(false);
  const [enabled, setEnabled] = useState(false);
  const [busy, setBusy] = useState(false);
  // Stays after it was closed, so that its texts do while it fades away.
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const [isOpen, setIsOpen] = useState(false);
  const asking = useRef(false);
  const isMounted = useIsMounted();
  /** A reading that was begun before the last change, or another reading, is out of date when it comes. */
  const newest = useRef(0);

  const tell = (text: string) => {
    if (isMounted()) showMessage(text, { ms: 4000, action: null });
  };

  const readSetting = useCallback(async () => {
    newest.current += 1;
    const reading = newest.current;
    try {
      const { httpStatus, body } = await SecurityService.getTwoFactor();
      if (!isMounted() || reading !== newest.current) return;
      const known = isOkAnswer(httpStatus, body) && Boolean(body?.data);
      setShown(known);
      if (known) setEnabled(body?.data?.enabled === true);
    } catch {
      // Without an answer the setting stays as it was last known.
    }
  }, [isMounted]);

  useEffect(() => void readSetting(), [readSetting]);

  const toggle = async (on: boolean) => {
    if (asking.current || isOpen) return;
    asking.current = true;
    setBusy(true);
    const action = on ? 'enable' : 'disable';
    try {
      const { httpStatus, body } = await SecurityService.requestTwoFactorCode(action);
      const sent = isOkAnswer(httpStatus, body);
      if (sent || body?.errorCode === 'code_resend_wait') {
        setDialog({
          action,
          intro: sentToText(body?.data?.sentTo),
          waitSeconds: resendWaitSeconds(body),
          message: sent ? null : answerMessage(body, 'Wait a minute before asking for a new code.'),
        });
        setIsOpen(true);
      } else {
        tell(answerMessage(body, 'Could not send the code. Please try again.'));
        void readSetting();
      }
    } catch {
      tell(NOT_REACHED);
    } finally {
      asking.current = false;
      setBusy(false);
    }
  };

  const confirm = async (code: string): Promise<string | null> => {
    try {
      const { httpStatus, body } =
        dialog?.action === 'enable'
          ? await SecurityService.enableTwoFactor(code)
          : await SecurityService.disableTwoFactor(code);
      if (codeCheckStep(httpStatus, body, false) !== 'ok') {
        // The code may have served already, in a try whose answer was lost.
        void readSetting();
        return answerMessage(body, 'Could not check the code. Please try again.');
      }
      newest.current += 1;
      const on = body?.data?.enabled === true;
      setEnabled(on);
      setIsOpen(false);
      tell(`Two-step sign-in is ${on ? 'on' : 'off'}.`);
      return null;
    } catch {
      void readSetting();
      return NOT_REACHED;
    }
  };

  const resend = async (): Promise<ResendOutcome> => {
    try {
      const { httpStatus, body } = await SecurityService.requestTwoFactorCode(
        dialog?.action ?? 'enable',
      );
      const waitSeconds = resendWaitSeconds(body);
      if (!isOkAnswer(httpStatus, body)) {
        const message = answerMessage(body, 'Could not send a new code. Please try again.');
        return { message, waitSeconds };
      }
      const intro = sentToText(body?.data?.sentTo, 'We sent a new code. Enter it below.');
      return { message: null, waitSeconds, intro };
    } catch {
      return { message: NOT_REACHED, waitSeconds: 0 };
    }
  };

  const element = dialog ? (
    <EmailCodeDialog
      {...DIALOG_TEXTS[dialog.action]}
      visible={isOpen}
      intro={dialog.intro}
      initialWaitSeconds={dialog.waitSeconds}
      initialMessage={dialog.message}
      onConfirm={confirm}
      onResend={resend}
      onDismiss={() => setIsOpen(false)}
    />
  ) : null;

  return { shown, enabled, busy, toggle, element };
}
