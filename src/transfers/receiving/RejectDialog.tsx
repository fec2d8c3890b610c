import { useState } from 'react';
import { Dialog } from 'react-native-paper';
import {
  Button,
  DialogBody,
  Field,
  KeyboardAwareDialog,
  Muted,
  type Sending,
  TextField,
  useGlass,
} from '../../ui';

const MAX_REASON = 255;

interface RejectDialogProps {
  reference: string;
  sendingStore: string;
  saving: Sending;
  onReject: (reason: string) => void;
  onClose: () => void;
}

export function RejectDialog(props: RejectDialogProps) {
  const { reference, sendingStore, saving, onReject, onClose } = props;
  const { busy, problem } = saving;
  const glass = useGlass();
  const [reason, setReason] = useState('');
  return (
    <KeyboardAwareDialog visible onDismiss={onClose} sending={saving}>
      <Dialog.Title>Reject transfer {reference}?</Dialog.Title>
      <DialogBody>
        <Muted color={glass.dangerSoftFg} style={{ marginBottom: 12 }}>
          Everything goes back to {sendingStore}. This can't be undone.
        </Muted>
        <TextField
          label="Reason (optional)"
          maxLength={MAX_REASON}
          value={reason}
          onChangeText={setReason}
          disabled={busy}
        />
        {problem ? <Field error={problem.text} /> : null}
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onClose}>Keep it</Button>
        <Button onPress={() => onReject(reason)} busy={busy} textColor={glass.dangerSoftFg}>
          Reject
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
