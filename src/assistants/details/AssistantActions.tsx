/*
 * Shows the actions on an assistant's page: rename, edit permissions, switch exclusive access and
 * remove. Permissions open on their own screen, the name in a dialog, and the switch sends its
 * change at once. Removal asks first and runs through useRemoval, which then updates the list and
 * leaves the page. A single dialog state decides which of the two dialogs is open, so they can't
 * overlap.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import type { RecordId } from '../../state/ids';
import type { StoreAssistant } from '../../state/records';
import { removeStoreAssistant } from '../../state/slices/storeAssistantsSlice';
import {
  ConfirmDialog,
  SectionTitle,
  SoftActionButton,
  SurfaceCard,
  SwitchRow,
  showMessage,
  useAppNavigation,
  useNetworkStatus,
  useSending,
} from '../../ui';
import { EXCLUSIVE_SWITCH_HELP, EXCLUSIVE_SWITCH_LABEL, isOn } from '../exclusiveAccess';
import { shownName } from '../names';
import { EditNameDialog } from './EditNameDialog';
import { useAssistantChange } from './useAssistantChange';

interface AssistantActionsProps {
  storeId: RecordId;
  assistant: StoreAssistant;
}

/** The pause in which the user can read that the assistant is gone. */
const LEAVE_AFTER_MS = 1500;

/** What the store's owner can change about an assistant. */
export function AssistantActions({ storeId, assistant }: AssistantActionsProps) {
  const navigation = useAppNavigation();
  const { isOffline } = useNetworkStatus();
  const exclusive = useAssistantChange('exclusive', assistant);
  const [dialog, setDialog] = useState<'name' | 'removal' | null>(null);
  const closeDialog = () => setDialog(null);
  // Gets closeDialog because the confirmation stays open while the removal is sent and closes once
  // it has succeeded.
  const removal = useRemoval(storeId, assistant, closeDialog);
  // Stops a rename or a permission edit from being started offline or while the assistant is being
  // removed.
  const disabled = removal.busy || isOffline;

  // The switch shows the assistant's record, not a local copy, so it moves when the record
  // changes. The arguments in "who" come from useAssistantChange and go ahead of the new value.
  const changeExclusive = (on: boolean) =>
    exclusive.change((...who) => StoreService.updateStoreAssistantExclusive(...who, on), {
      done: () => showMessage(`Exclusive access turned ${on ? 'on' : 'off'}`),
      refused: 'Could not change exclusive access',
      lost: { happened: 'Exclusive access has been changed', look: 'look at the switch' },
      log: 'Could not change exclusive access',
    });

  return (
    <>
      <SectionTitle>Actions</SectionTitle>
      <View style={styles.actions}>
        <SoftActionButton
          icon="rename-outline"
          label="Edit name"
          disabled={disabled}
          onPress={() => setDialog('name')}
        />
        <SoftActionButton
          icon="shield-account-outline"
          label="Edit permissions"
          disabled={disabled}
          onPress={() => navigation.navigate('EditStoreAssistantPermissionsScreen', { assistant })}
        />
      </View>
      <SurfaceCard>
        <SwitchRow
          title={EXCLUSIVE_SWITCH_LABEL}
          subtitle={EXCLUSIVE_SWITCH_HELP}
          value={isOn(assistant.personnelExclusive)}
          disabled={isOffline || exclusive.busy}
          onValueChange={changeExclusive}
        />
      </SurfaceCard>
      <SoftActionButton
        variant="danger"
        icon="account-remove-outline"
        label="Remove Assistant"
        busy={removal.busy}
        onPress={() => setDialog('removal')}
      />
      {dialog === 'name' ? <EditNameDialog assistant={assistant} onClose={closeDialog} /> : null}
      <ConfirmDialog
        visible={dialog === 'removal'}
        title="Confirm Removal"
        message={`Are you sure you want to remove ${shownName(assistant)} as ${assistant.role}? This action cannot be undone.`}
        confirmLabel="Remove"
        destructive
        sending={removal}
        onConfirm={removal.remove}
        onCancel={closeDialog}
      />
    </>
  );
}

/**
 * Sends the removal and reports its progress. The result has what useSending tells about the
 * request plus a remove method, so the same object serves as the dialog's sending prop and as the
 * source of the button's busy state.
 */
function useRemoval(storeId: RecordId, assistant: StoreAssistant, closeDialog: () => void) {
  const navigation = useAppNavigation();
  const { loadStoreAssistants } = useAppDataLoader();
  // run and leave are kept in here; the rest is handed on for display.
  const { run, leave, ...sending } = useSending();
  // Taken at render, so the messages can still name the assistant after the record has left the
  // list.
  const name = shownName(assistant);
  const remove = () => {
    void run(() => StoreService.removeStoreAssistant(storeId, Number(assistant.personnelId)), {
      done: () => {
        showMessage(`Successfully removed ${name}`);
        // The list is asked for again, and the assistant is also taken out of the state directly,
        // so the list needn't wait for that answer to be right.
        readAgain(storeId, loadStoreAssistants);
        dispatchForStore(storeId, removeStoreAssistant(assistant));
        closeDialog();
        // Goes back after 1.5 seconds, which leaves the success message readable before the page
        // disappears.
        return leave(navigation.goBack, LEAVE_AFTER_MS);
      },
      refused: () => 'Failed to remove assistant',
      lost: { happened: `${name} has been removed`, look: 'look at the list of assistants' },
      // When the answer is lost, nobody knows whether the removal happened, so reading the list
      // again is what can tell.
      lookAgain: () => loadStoreAssistants(storeId),
      log: 'Could not remove the assistant',
    });
  };
  return { ...sending, remove };
}

const styles = StyleSheet.create({ actions: { gap: 10, marginBottom: 12 } });
