import { type ReactNode, useState } from 'react';
import { Button, Dialog, Text } from 'react-native-paper';
import { openInAppBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import { DialogBody, doneWhen, KeyboardAwareDialog, showMessage, useWrite } from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

const FAILED = 'Failed to generate report. Please try again.';

/** Has the service write the store's items into a file, and opens it. The screen shows the `dialog`. */
export function useItemExport(storeId: RecordId | undefined): {
  downloadReport: () => void;
  dialog: ReactNode;
} {
  const { plural, pluralTitle } = useBusinessItemLabels();
  const { busy, run } = useWrite();
  const [waiting, setWaiting] = useState(false);
  const close = () => setWaiting(false);

  const downloadReport = () => {
    if (storeId === undefined) return;
    setWaiting(true);
    const failed = (error: unknown) => {
      logFailure('Could not export the items', error);
      showMessage(FAILED);
    };
    void run(() => BusinessItemService.exportBusinessItems(storeId), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.reportUrl)),
      done: ({ data }) => {
        if (!data) return;
        showMessage('Opening report...');
        // Ends only when the user closes the file, so the dialog doesn't wait for it.
        openInAppBrowser(data.reportUrl).catch(failed);
      },
      refused: (answer) => {
        close();
        showMessage(apiErrorText(answer, FAILED));
      },
      unknown: failed,
    });
  };

  const dialog = (
    <KeyboardAwareDialog visible={waiting} onDismiss={close} dismissable={!busy}>
      <Dialog.Title>{`Export ${pluralTitle}`}</Dialog.Title>
      <DialogBody>
        <Text>{`Please wait while we export your ${plural}.`}</Text>
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={close} disabled={busy} loading={busy}>
          {busy ? 'Processing' : 'Done'}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
  return { downloadReport, dialog };
}
