/*
 * Shows a dialog that takes a code from an e-mail, hands it to the caller for checking, and can
 * ask for a new one after a wait. The caller decides when it is visible and does the requests; the
 * dialog keeps the typed code, the message and the countdown. Opening it resets these, and the
 * caller's answers then update the message, the intro and the wait.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { Button, DialogBody, Field, KeyboardAwareDialog, useIsCramped } from '../../ui';
import { isWholeCode, resendLabel } from './codeRules';
import { EmailCodeInput } from './EmailCodeInput';
import { useResendCountdown } from './useResendCountdown';

/**
 * What asking for a new code led to. The message replaces the one shown, null clearing it; the
 * intro changes only when one is given.
 */
export interface ResendOutcome {
  message: string | null;
  waitSeconds: number;
  intro?: string;
}

type Props = {
  visible: boolean;
  title: string;
  intro: string;
  confirmLabel: string;
  dismissLabel?: string;
  initialWaitSeconds: number;
  initialMessage?: string | null;
  /** Gives null when the code passed, else what is wrong. Never fails. */
  onConfirm: (code: string) => Promise<string | null>;
  /** Asks for a new code. Never fails. */
  onResend: () => Promise<ResendOutcome>;
  onDismiss: () => void;
};

/** Asks for a code from the user's e-mail; what the code unlocks is its caller's business. */
export function EmailCodeDialog({
  visible,
  title,
  intro: givenIntro,
  confirmLabel,
  dismissLabel = 'Cancel',
  initialWaitSeconds,
  initialMessage = null,
  onConfirm,
  onResend,
  onDismiss,
}: Props) {
  const [code, setCode] = useState('');
  const [message, setMessage] = useState(initialMessage);
  // Kept as state because a new code can bring another intro, for instance when it went elsewhere.
  const [intro, setIntro] = useState(givenIntro);
  const [checking, setChecking] = useState(false);
  const [resending, setResending] = useState(false);
  const { left, startWait } = useResendCountdown();
  const isCramped = useIsCramped();
  // "Done" on the keyboard and the button may come together, before the next drawing.
  const inFlight = useRef(false);

  // Each opening starts with an empty field and a fresh wait. startWait has to stay the same
  // function between drawings, or this would wipe the code while the user types.
  useEffect(() => {
    if (!visible) return;
    setCode('');
    startWait(initialWaitSeconds);
  }, [visible, initialWaitSeconds, startWait]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: opening again brings the intro back
  useEffect(() => setIntro(givenIntro), [givenIntro, visible]);
  // Skipped while hidden, so the message is set anew on opening and not while the dialog is
  // closing.
  useEffect(() => {
    if (visible) setMessage(initialMessage);
  }, [visible, initialMessage]);

  const confirm = async () => {
    // The keyboard can submit a code that is too short, though the button is disabled then, so the
    // length is checked here too.
    if (inFlight.current || !isWholeCode(code)) return;
    // A ref changes at once, while the state below reaches this function only with the next
    // drawing. A second call in between stops at the check above.
    inFlight.current = true;
    setChecking(true);
    setMessage(null);
    try {
      const problem = await onConfirm(code);
      // A passed code only puts the keyboard away; the dialog stays until the caller hides it.
      if (problem === null) Keyboard.dismiss();
      else setMessage(problem);
    } finally {
      // Released after a failure as well, or no further code could be checked.
      inFlight.current = false;
      setChecking(false);
    }
  };

  const resend = async () => {
    // Covers both a request still under way and a wait that has not run out.
    if (resending || left > 0) return;
    setResending(true);
    try {
      const outcome = await onResend();
      setMessage(outcome.message);
      if (outcome.intro) setIntro(outcome.intro);
      // The wait starts again even when no code was sent; the caller passes 0 to allow another try
      // at once.
      startWait(outcome.waitSeconds);
    } finally {
      setResending(false);
    }
  };

  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onDismiss} sending={{ keepsUser: checking }}>
      {/* The keyboard of a low phone leaves too little room for what may be wrong with the code. */}
      {isCramped ? null : <Dialog.Icon icon="email-lock-outline" size={36} />}
      <Dialog.Title style={styles.title}>{title}</Dialog.Title>
      <DialogBody>
        <Text variant="bodyMedium" style={styles.intro}>
          {intro}
        </Text>
        <EmailCodeInput
          value={code}
          onChange={(typed) => {
            setCode(typed);
            // The old problem belongs to the old code, so it goes with the first change to the
            // text.
            setMessage(null);
          }}
          onSubmit={confirm}
          error={Boolean(message)}
          autoFocus
        />
        {message ? <Field error={message} /> : null}
        <Button
          compact
          icon="email-sync-outline"
          busy={resending}
          disabled={left > 0}
          onPress={resend}
          style={styles.resend}
        >
          {resendLabel(left)}
        </Button>
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onDismiss}>{dismissLabel}</Button>
        <Button busy={checking} disabled={!isWholeCode(code)} onPress={confirm}>
          {confirmLabel}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  title: { textAlign: 'center' },
  intro: { marginBottom: 12 },
  resend: { alignSelf: 'flex-start', marginTop: 8 },
});
