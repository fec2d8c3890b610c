/*
 * Shows a button with three dots that opens a menu of the changes allowed for one center.
 * centerMenuActions settles the entries from the state of the center and the rights, and with no
 * entry the whole component renders nothing. The menu keeps only whether it is shown; the changes
 * themselves are up to the callbacks.
 */
import { useState } from 'react';
import { Divider, Menu } from 'react-native-paper';
import type { StorageCenter } from '../../state/records';
import { IconButton, useBackToClose } from '../../ui';
import { isArchivedCenter, isPrimaryCenter } from '../centerRecords';
import { centerMenuActions } from '../centerRights';

export interface CenterChanges {
  onEdit: (center: StorageCenter) => void;
  onArchive: (center: StorageCenter) => void;
  onRestore: (center: StorageCenter) => void;
}

interface StorageCenterMenuProps extends CenterChanges {
  center: StorageCenter;
  /**
   * Keeps the button in sight but unusable, unlike a missing right, which takes entries away.
   */
  disabled: boolean;
  canEdit: boolean;
  canArchive: boolean;
}

/** What can be done with a center besides opening it; nothing where nothing is allowed. */
export function StorageCenterMenu({
  center,
  disabled,
  canEdit,
  canArchive,
  onEdit,
  onArchive,
  onRestore,
}: StorageCenterMenuProps) {
  const [shown, setShown] = useState(false);
  // The back button closes the menu while it is shown. This hook stands above the early returns
  // because hooks must run on each render.
  useBackToClose(shown, () => setShown(false));
  const actions = centerMenuActions(
    { archived: isArchivedCenter(center), primary: isPrimaryCenter(center) },
    { update: canEdit, archive: canArchive },
  );
  if (!actions.any) return null;
  // Closes the menu before the handler runs, so that it does not stay open over a dialog the
  // handler brings up.
  const choose = (handler: (center: StorageCenter) => void) => () => {
    setShown(false);
    handler(center);
  };
  // One element with two uses: alone while the menu is closed, and as its anchor once it is open.
  const button = (
    <IconButton
      icon="dots-horizontal"
      disabled={disabled}
      accessibilityLabel={`More for ${center.storageCenterName}`}
      onPress={() => setShown(true)}
    />
  );
  // The kit's menu never opens again when it is opened right after it was made, so it comes when needed.
  if (!shown) return button;
  return (
    <Menu visible onDismiss={() => setShown(false)} anchor={button}>
      {actions.restore ? (
        <Menu.Item
          leadingIcon="archive-arrow-up-outline"
          title="Restore"
          onPress={choose(onRestore)}
        />
      ) : null}
      {actions.edit ? (
        <Menu.Item leadingIcon="pencil-outline" title="Edit" onPress={choose(onEdit)} />
      ) : null}
      {actions.edit && actions.archive ? <Divider /> : null}
      {actions.archive ? (
        <Menu.Item
          leadingIcon="archive-arrow-down-outline"
          title="Archive"
          onPress={choose(onArchive)}
        />
      ) : null}
    </Menu>
  );
}
