import { type ReactNode, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { deleteBusinessItem } from '../../state/slices/businessItemsSlice';
import { ConfirmDialog, showMessage, useLeaveRecord, useSending } from '../../ui';
import { itemThing } from '../itemThings';
import { useBusinessItemLabels } from '../useBusinessItemLabels';
import { deleteItemPrompt } from './deleteItemPrompt';

/** Deletes the item on screen once the user has confirmed it. The screen shows the `dialog`. */
export function useDeleteItem(item: BusinessItem | null): {
  askToDelete: () => void;
  dialog: ReactNode;
} {
  const { singular, plural, singularTitle, pluralTitle } = useBusinessItemLabels();
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const leaveItem = useLeaveRecord('businessItem');
  const [asking, setAsking] = useState(false);
  const saving = useSending({ things: asking ? [itemThing(storeId, item?.businessItemId)] : [] });
  const prompt = deleteItemPrompt(item?.businessItemName, singularTitle, pluralTitle);

  const markAsDeleted = () => {
    if (!item) return;
    void saving.run(() => BusinessItemService.deleteBusinessItem(storeId, item), {
      done: () => {
        void itemsChanged(storeId, [deleteBusinessItem(item)]);
        setAsking(false);
        showMessage(`${singularTitle} Successfully Deleted`);
        return saving.leave(leaveItem);
      },
      refused: ({ errors }) => {
        setAsking(false);
        // It may be gone already.
        void refreshStock(storeId);
        const [first]: unknown[] = Array.isArray(errors) ? errors : [];
        return typeof first === 'string'
          ? first
          : `An error occurred while deleting the ${singularTitle}!`;
      },
      lost: {
        happened: `The ${singular} has been deleted`,
        look: `look at the list of ${plural}`,
      },
      unclear: () => setAsking(false),
      lookAgain: () => refreshStock(storeId),
      log: 'Could not delete the item',
    });
  };

  return {
    askToDelete: () => setAsking(true),
    dialog: (
      <ConfirmDialog
        visible={asking}
        title={prompt.title}
        message={prompt.message}
        confirmLabel={prompt.okText}
        cancelLabel={prompt.cancelText}
        destructive
        sending={saving}
        onConfirm={markAsDeleted}
        onCancel={() => setAsking(false)}
      />
    ),
  };
}
