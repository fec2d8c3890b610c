import { type ReactNode, useState } from 'react';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { deleteBusinessItem } from '../../state/slices/businessItemsSlice';
import { ConfirmDialog, showMessage, useLeaveRecord, useWrite } from '../../ui';
import { judgeStockSave } from '../stock/stockSaved';
import { useBusinessItemLabels } from '../useBusinessItemLabels';
import { deleteItemPrompt } from './deleteItemPrompt';

/** Deletes the item on screen once the user has confirmed it. The screen shows the `dialog`. */
export function useDeleteItem(item: BusinessItem | null): {
  askToDelete: () => void;
  dialog: ReactNode;
} {
  const { singularTitle, pluralTitle } = useBusinessItemLabels();
  const { refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const leaveItem = useLeaveRecord('businessItem');
  const { busy, run, leave } = useWrite();
  const [asking, setAsking] = useState(false);
  const prompt = deleteItemPrompt(item?.businessItemName, singularTitle, pluralTitle);
  const failure = `An error occurred while deleting the ${singularTitle}!`;

  const markAsDeleted = () => {
    if (!item) return;
    const gone = () => {
      dispatchForStore(storeId, deleteBusinessItem(item));
      void refreshStock(storeId);
    };
    void run(() => BusinessItemService.deleteBusinessItem(storeId, item), {
      judge: judgeStockSave,
      done: () => {
        gone();
        setAsking(false);
        showMessage(`${singularTitle} Successfully Deleted`);
        return leave(leaveItem);
      },
      refused: ({ errors }) => {
        const [first]: unknown[] = Array.isArray(errors) ? errors : [];
        setAsking(false);
        showMessage(typeof first === 'string' ? first : failure);
      },
      unknown: (error) => {
        logFailure('Could not delete the item', error);
        setAsking(false);
        showMessage(failure);
        void refreshStock(storeId);
      },
      late: gone,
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
        busy={busy}
        onConfirm={markAsDeleted}
        onCancel={() => setAsking(false)}
      />
    ),
  };
}
