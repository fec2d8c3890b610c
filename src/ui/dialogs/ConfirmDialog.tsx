import type { ReactNode } from 'react';
import { Button, Dialog, Text, useTheme } from 'react-native-paper';
import type { IconName } from '../surfaces/Icon';
import { DialogBody } from './DialogBody';
import { KeyboardAwareDialog } from './KeyboardAwareDialog';

type Props = {
  visible: boolean;
  title: string;
  message?: string;
  /** Content under the message, such as a field. */
  children?: ReactNode;
  icon?: IconName;
  confirmLabel: string;
  cancelLabel?: string;
  /** For a step that can't be undone. */
  destructive?: boolean;
  /** While the confirmed step runs nothing in the dialog can be pressed. */
  busy?: boolean;
  /** Whether a running step also shuts the way out; it does when left out. */
  keepsUser?: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function ConfirmDialog({
  visible,
  title,
  message,
  children,
  icon,
  confirmLabel,
  cancelLabel = 'Cancel',
  destructive = false,
  busy = false,
  keepsUser = busy,
  onConfirm,
  onCancel,
}: Props) {
  const { colors } = useTheme();
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onCancel} dismissable={!keepsUser}>
      {icon ? <Dialog.Icon icon={icon} size={32} /> : null}
      <Dialog.Title>{title}</Dialog.Title>
      {message || children ? (
        <DialogBody>
          {message ? <Text variant="bodyMedium">{message}</Text> : null}
          {children}
        </DialogBody>
      ) : null}
      <Dialog.Actions>
        <Button onPress={onCancel} disabled={keepsUser}>
          {cancelLabel}
        </Button>
        <Button
          onPress={onConfirm}
          disabled={busy}
          loading={busy}
          textColor={destructive ? colors.error : undefined}
        >
          {confirmLabel}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
