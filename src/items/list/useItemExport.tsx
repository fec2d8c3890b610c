/*
 * Leads an export from the choice of a storage center through the request to the closing message.
 * The step decides what is visible: 'choosing' shows the first dialog, 'waiting' and 'done' share
 * the second, and null shows neither. startExport opens the choice if the picker is needed and
 * otherwise goes straight to downloadReport, which the Export button also calls. The callbacks of
 * the request then move the step on or clear it.
 */
import { type ReactNode, useState } from 'react';
import { Dialog, Text } from 'react-native-paper';
import { StorageCenterSelect } from '../../centers/picker/StorageCenterSelect';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import {
  Button,
  DialogBody,
  KeyboardAwareDialog,
  Muted,
  reportOutcomes,
  useSending,
} from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/**
 * Has the service write the store's items into a file, and opens it. In a store with several storage
 * centers the user says first whose stock the file is to show. The screen shows the `dialogs`.
 */
export function useItemExport(storeId: RecordId | undefined): {
  startExport: () => void;
  dialogs: ReactNode;
} {
  const { plural, pluralTitle } = useBusinessItemLabels();
  const sending = useSending();
  const center = useCenterPicker(null, false);
  const [step, setStep] = useState<'choosing' | 'waiting' | 'done' | null>(null);
  // Only clears the step and does not cancel a request. If the dialog is closed while one is
  // running, a later success sets 'done' and shows it again.
  const close = () => setStep(null);

  const downloadReport = () => {
    // Checked before the step changes; otherwise a waiting dialog would appear with no request
    // behind it to end it.
    if (storeId === undefined) return;
    setStep('waiting');
    const centerId = center.otherCenter?.storageCenterId;
    const outcomes = reportOutcomes('Could not export the items');
    void sending.run(() => BusinessItemService.exportBusinessItems(storeId, centerId), {
      ...outcomes,
      // Replaces the handler spread in from outcomes, so that one has to be called here or the
      // answer would go unused.
      done: (answer) => {
        setStep('done');
        outcomes.done(answer);
      },
      unclear: close,
      // Takes the waiting dialog away before the refusal is reported. The value from
      // outcomes.refused must be returned, since useSending gets it only through this handler.
      refused: (answer) => {
        close();
        return outcomes.refused(answer);
      },
    });
  };

  const dialogs = (
    <>
      <KeyboardAwareDialog visible={step === 'choosing'} onDismiss={close}>
        <Dialog.Title>{`Export ${pluralTitle}`}</Dialog.Title>
        <DialogBody>
          <StorageCenterSelect label="Current Stock from" {...center} onChange={center.pick} />
          <Muted>The Current Stock column shows this storage center's stock.</Muted>
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={close}>Cancel</Button>
          <Button onPress={downloadReport}>Export</Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      <KeyboardAwareDialog
        visible={step === 'waiting' || step === 'done'}
        onDismiss={close}
        sending={sending}
      >
        <Dialog.Title>{`Export ${pluralTitle}`}</Dialog.Title>
        <DialogBody>
          <Text>
            {step === 'done'
              ? `Your ${plural} have been exported.`
              : `Please wait while we export your ${plural}.`}
          </Text>
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={close} loading={sending.busy}>
            {sending.busy ? 'Processing' : 'Done'}
          </Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
    </>
  );
  const startExport = () => (center.showPicker ? setStep('choosing') : downloadReport());
  return { startExport, dialogs };
}
