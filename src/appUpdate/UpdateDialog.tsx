/*
 * Offers an optional update in a dialog. Both answers hide it through the store, where the
 * decision itself stays, so the strip can still offer the update.
 */
import { Dialog, Text } from 'react-native-paper';
import type { AvailableUpdate } from '../state/records/updateDecision';
import { setUpdatePopupVisible } from '../state/slices/appUpdateSlice';
import { store } from '../state/store';
import { Button, DialogBody, KeyboardAwareDialog } from '../ui';
import { openUpdate } from './checkForUpdate';
import { snoozeForADay } from './snooze';
import { versionPhrase } from './updateTexts';

/**
 * Without "as const" the value would widen to string, which the style types refuse.
 */
const centred = { textAlign: 'center' } as const;

interface Props extends AvailableUpdate {
  visible: boolean;
}

export function UpdateDialog({ latestVersion, target, visible }: Props) {
  const hide = () => store.dispatch(setUpdatePopupVisible(false));
  // Also runs when the dialog is dismissed without a button, so that counts as "Later" and is
  // snoozed too.
  const later = () => {
    hide();
    void snoozeForADay();
  };
  // Sets no snooze: going to the update is not a refusal of the offer.
  const update = () => {
    hide();
    void openUpdate(target);
  };
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={later}>
      <Dialog.Icon icon="cellphone-arrow-down" />
      <Dialog.Title style={centred}>Update available</Dialog.Title>
      <DialogBody>
        <Text variant="bodyMedium" style={centred}>
          {versionPhrase(latestVersion)} of Pembra Stores is ready. Update to get the latest fixes
          and features.
        </Text>
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={later}>Later</Button>
        <Button mode="contained" contentStyle={{ paddingHorizontal: 8 }} onPress={update}>
          Update
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
