import { Dialog, Text } from 'react-native-paper';
import { Button, DialogBody, KeyboardAwareDialog } from '../../ui';

interface Props {
  visible: boolean;
  sending: boolean;
  onRetry: () => void;
  onCancel: () => void;
}

/** Asks what becomes of a sale that a tax-registered store couldn't send. It must be answered. */
export function HeldSaleDialog({ visible, sending, onRetry, onCancel }: Props) {
  return (
    <KeyboardAwareDialog visible={visible} dismissable={false} sending={{ keepsUser: sending }}>
      <Dialog.Icon icon="cloud-off-outline" size={32} />
      <Dialog.Title style={{ textAlign: 'center' }}>Couldn't reach the server</Dialog.Title>
      <DialogBody>
        <Text variant="bodyMedium">
          ZRA stores can't sell offline. Try again, or cancel the sale (the cart is kept).
        </Text>
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onCancel}>Cancel</Button>
        <Button mode="contained" onPress={onRetry} busy={sending}>
          Try again
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
