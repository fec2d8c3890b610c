import { useState } from 'react';
import { STORAGE_CENTER_FEATURES } from '../../centers/centerRights';
import { centerRefusal } from '../../centers/centerTexts';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { InventoryService } from '../../server/services/InventoryService';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import { refreshActiveBusinessItemInventory } from '../../state/slices/businessItemsInventorySlice';
import {
  Field,
  type IconName,
  Muted,
  showMessage,
  TextField,
  ThemedDropdown,
  useWrite,
} from '../../ui';
import { StockDialog } from './StockDialog';
import {
  dropdownOptionsFor,
  MANUAL_ADD_STOCK_CODES,
  MANUAL_REMOVE_STOCK_CODES,
  STOCK_COMMENT_HINT,
  STOCK_COMMENT_LABEL,
  STOCK_COMMENT_MAX,
  stockCommentCount,
  stockCommentForApi,
} from './stockMovements';
import { readStockQuantity } from './stockQuantity';
import { judgeStockSave, type StockedItem } from './stockSaved';

interface ChangeStockDialogProps {
  businessItemInventory: Pick<StockedItem, 'businessItemId'>;
  onClose: () => void;
  /** Where to change the stock; the store's own stock without it. */
  storageCenter?: StorageCenter;
  /** Called once the stock has changed, and when no answer tells whether it has. */
  onStockChanged?: () => void;
}

interface StockChangeKind {
  title: string;
  icon: IconName;
  tone: 'success' | 'danger';
  reasonLabel: string;
  reasons: { label: string; value: string }[];
  /** "added", "removed". */
  done: string;
  failed: string;
}

const ADDING: StockChangeKind = {
  title: 'Add Stock',
  icon: 'arrow-up',
  tone: 'success',
  reasonLabel: 'Reason for stock-in',
  reasons: dropdownOptionsFor(MANUAL_ADD_STOCK_CODES),
  done: 'added',
  failed: 'Failed to add stock',
};

const REMOVING: StockChangeKind = {
  title: 'Remove Stock',
  icon: 'arrow-down',
  tone: 'danger',
  reasonLabel: 'Reason for stock-out',
  reasons: dropdownOptionsFor(MANUAL_REMOVE_STOCK_CODES),
  done: 'removed',
  failed: 'Failed to remove stock',
};

/** Takes stock in by hand. It is open for as long as it is mounted. */
export const AddStockDialog = (props: ChangeStockDialogProps) => (
  <ChangeStockDialog {...props} kind={ADDING} />
);

/** Takes stock out by hand. */
export const RemoveStockDialog = (props: ChangeStockDialogProps) => (
  <ChangeStockDialog {...props} kind={REMOVING} />
);

function ChangeStockDialog({
  kind,
  businessItemInventory: { businessItemId },
  onClose,
  storageCenter,
  onStockChanged,
}: ChangeStockDialogProps & { kind: StockChangeKind }) {
  const store = useOpenStore();
  const { canUserDo } = useAppAccessControl();
  const { refreshStock } = useAppDataLoader();
  const ownerOnly = !canUserDo(STORAGE_CENTER_FEATURES.manageStock);
  const center = useCenterPicker(storageCenter ?? null, ownerOnly);
  const { busy, run, leave } = useWrite();
  const [typed, setTyped] = useState('');
  const [reason, setReason] = useState<string | null>(null);
  const [comment, setComment] = useState('');
  const [errors, setErrors] = useState<{ quantity?: string | null; reason?: string }>({});

  const save = () => {
    if (!store || center.mustPick) return;
    const { storeId } = store;
    const { otherCenter } = center;
    const { quantity, problem } = readStockQuantity(typed, otherCenter !== null);
    if (problem) return setErrors({ ...errors, quantity: problem });
    setErrors(reason ? {} : { reason: 'Reason is required' });
    if (!reason) return;

    const change = {
      inventoryTypeCode: reason,
      quantity,
      inventoryComment: stockCommentForApi(comment),
    };
    const stockChanged = () => {
      void refreshStock(storeId);
      onStockChanged?.();
    };
    const outcomes = {
      judge: judgeStockSave,
      unknown: (error: unknown) => {
        logFailure(kind.failed, error);
        showMessage(kind.failed);
        // It may have gone through all the same, and the user has to see that before trying again.
        stockChanged();
      },
      late: stockChanged,
    };
    if (otherCenter) {
      const { storageCenterId, storageCenterName } = otherCenter;
      const centerChange = { ...change, businessItemId: Number(businessItemId) };
      return void run(
        () => StorageCenterService.manageStock(storeId, storageCenterId, centerChange),
        {
          ...outcomes,
          done: () => {
            showMessage(
              `Stock ${kind.done} ${kind === ADDING ? 'to' : 'from'} ${storageCenterName}.`,
            );
            stockChanged();
            return leave(onClose, 1500);
          },
          refused: (answer) => {
            showMessage(centerRefusal(answer, kind.failed));
            return center.recheck();
          },
        },
      );
    }
    void run(
      () => InventoryService.manageStockLevel(storeId, { ...change, storeId, businessItemId }),
      {
        ...outcomes,
        done: ({ data }) => {
          // The user may look at another item by now, which must stay on screen.
          const row = data?.businessItemInventory;
          if (row) dispatchForStore(storeId, refreshActiveBusinessItemInventory([row]));
          showMessage(`Stock ${kind.done} successfully and Synced`);
          stockChanged();
          return leave(onClose, 2000);
        },
        refused: (answer) => {
          showMessage(apiErrorText(answer, kind.failed));
          return center.recheck();
        },
      },
    );
  };

  return (
    <StockDialog
      title={kind.title}
      icon={kind.icon}
      tone={kind.tone}
      center={center}
      busy={busy}
      onConfirm={save}
      onClose={onClose}
    >
      <TextField
        label="Quantity"
        placeholder="0"
        keyboardType="decimal-pad"
        value={typed}
        onChangeText={setTyped}
        error={errors.quantity}
      />
      <Field label={kind.reasonLabel} error={errors.reason}>
        <ThemedDropdown
          data={kind.reasons}
          labelField="label"
          valueField="value"
          value={reason}
          placeholder={`Select ${kind.reasonLabel.toLowerCase()}`}
          accessibilityLabel={kind.reasonLabel}
          onChange={({ value }) => setReason(value)}
        />
      </Field>
      <TextField
        label={STOCK_COMMENT_LABEL}
        placeholder={STOCK_COMMENT_HINT}
        multiline
        numberOfLines={2}
        maxLength={STOCK_COMMENT_MAX}
        value={comment}
        onChangeText={setComment}
        style={{ marginBottom: 2 }}
      />
      <Muted style={{ textAlign: 'right' }}>{stockCommentCount(comment)}</Muted>
    </StockDialog>
  );
}
