import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { Button } from '../buttons/Button';
import type { IconName } from '../surfaces/Icon';
import { DialogBody } from './DialogBody';
import { KeyboardAwareDialog } from './KeyboardAwareDialog';

type Props = {
  visible: boolean;
  title: string;
  text?: string;
  icon?: IconName;
  onClose: () => void;
  closeLabel?: string;
  /** Further buttons before the closing one. */
  actions?: ReactNode;
};

/** Tells how something ended. Its button, a tap outside and back all close it. */
export function MessageDialog({
  visible,
  title,
  text,
  icon = 'alert-circle-outline',
  onClose,
  closeLabel = 'Got it',
  actions,
}: Props) {
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onClose}>
      <Dialog.Icon icon={icon} size={36} />
      <Dialog.Title style={styles.centred}>{title}</Dialog.Title>
      {text ? (
        <DialogBody>
          <Text variant="bodyMedium" style={styles.centred}>
            {text}
          </Text>
        </DialogBody>
      ) : null}
      <Dialog.Actions style={styles.actions}>
        {actions}
        <Button onPress={onClose}>{closeLabel}</Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  actions: { flexWrap: 'wrap' },
});
