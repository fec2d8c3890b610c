import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog, Text, useTheme } from 'react-native-paper';
import { Button } from '../buttons/Button';
import type { Sending } from '../feedback/useSending';
import { FieldError } from '../text/Texts';
import { DialogBody } from './DialogBody';
import { KeyboardAwareDialog } from './KeyboardAwareDialog';

type Props = {
  visible: boolean;
  title: string;
  message?: string;
  /** Content under the message, such as a field. */
  children?: ReactNode;
  /** Stays in sight over the buttons, however far the content scrolls. */
  problem?: string | null;
  confirmLabel: string;
  cancelLabel?: string;
  /** For a step that can't be undone. */
  destructive?: boolean;
  /** The confirmed step. */
  sending?: Pick<Sending, 'busy' | 'keepsUser'>;
  /** Shuts the step alone. */
  disabled?: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function ConfirmDialog({
  visible,
  title,
  message,
  children,
  problem,
  confirmLabel,
  cancelLabel = 'Cancel',
  destructive = false,
  sending,
  disabled,
  onConfirm,
  onCancel,
}: Props) {
  const { colors } = useTheme();
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onCancel} sending={sending}>
      <Dialog.Title>{title}</Dialog.Title>
      {message || children ? (
        <DialogBody>
          {message ? <Text variant="bodyMedium">{message}</Text> : null}
          {children}
        </DialogBody>
      ) : null}
      {problem ? <FieldError style={styles.problem}>{problem}</FieldError> : null}
      <Dialog.Actions>
        <Button onPress={onCancel}>{cancelLabel}</Button>
        <Button
          onPress={onConfirm}
          busy={sending?.busy}
          disabled={disabled}
          textColor={destructive ? colors.error : undefined}
        >
          {confirmLabel}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({ problem: { marginHorizontal: 24, marginBottom: 8 } });
