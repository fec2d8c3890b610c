import { useEffect, useRef, useState } from 'react';
import {
  answerMessage,
  codeCheckStep,
  isOkAnswer,
  resendWaitSeconds,
  sentToText,
} from '../../account/emailCodes/codeRules';
import { EmailCodeDialog, type ResendOutcome } from '../../account/emailCodes/EmailCodeDialog';
import { SecurityService } from '../../account/emailCodes/SecurityService';
import { NOT_REACHED } from '../../ui';

/** What came of asking the service to e-mail a code; "not-needed" when the store asks for none. */
type CodeRequest = 'not-needed' | ResendOutcome;

async function requestCode(storeId: number): Promise<CodeRequest> {
  try {
    const { httpStatus, body } = await SecurityService.requestStoreCode(storeId);
    if (httpStatus === 400 && !body?.errorCode) return 'not-needed';
    const waitSeconds = resendWaitSeconds(body);
    if (isOkAnswer(httpStatus, body)) {
      return { message: null, waitSeconds, intro: sentToText(body?.data?.sentTo) };
    }
    const message = answerMessage(body, 'Could not send the code. Please try again.');
    return { message, waitSeconds };
  } catch {
    return { message: NOT_REACHED, waitSeconds: 0 };
  }
}

interface Props {
  /** Null keeps the dialog closed. */
  storeId: number | null;
  confirmLabel: string;
  dismissLabel: string;
  /** The store may be used: the code passed, or none is needed. */
  onPassed: (storeId: number) => void;
  onDismiss: () => void;
}

/** Has a code e-mailed to the assistant and asks for it, each time it is given a store. */
export function StoreCodeDialog({ storeId, onPassed, ...dialog }: Props) {
  const [asked, setAsked] = useState<{ storeId: number; first: CodeRequest } | null>(null);
  const passed = useRef(onPassed);
  passed.current = onPassed;

  useEffect(() => {
    setAsked(null);
    if (storeId === null) return;
    let wanted = true;
    void requestCode(storeId).then((first) => {
      if (!wanted) return;
      if (first === 'not-needed') passed.current(storeId);
      else setAsked({ storeId, first });
    });
    return () => {
      wanted = false;
    };
  }, [storeId]);

  const first = asked && asked.storeId === storeId && asked.first;
  if (storeId === null || !first || first === 'not-needed') return null;

  const confirm = async (code: string): Promise<string | null> => {
    try {
      const { httpStatus, body } = await SecurityService.verifyStoreCode(storeId, code);
      if (codeCheckStep(httpStatus, body, false) !== 'ok') {
        return answerMessage(body, 'Could not check the code. Please try again.');
      }
    } catch {
      return NOT_REACHED;
    }
    onPassed(storeId);
    return null;
  };

  const resend = async () => {
    const request = await requestCode(storeId);
    if (request !== 'not-needed') return request;
    onPassed(storeId);
    return { message: null, waitSeconds: 0 };
  };

  return (
    <EmailCodeDialog
      {...dialog}
      visible
      title="This store asks for a code"
      // Nobody should wait for an e-mail that may never have been sent.
      intro={first.intro ?? 'Enter the code from your email.'}
      initialMessage={first.message}
      initialWaitSeconds={first.waitSeconds}
      onConfirm={confirm}
      onResend={resend}
    />
  );
}
