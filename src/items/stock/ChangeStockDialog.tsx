/*
 * Changes an item's stock by hand, in or out, through one dialog whose wording and reasons come
 * from a StockChangeKind. A save checks the form, builds the movement, and sends it to
 * StorageCenterService for another center or to InventoryService for the store's own stock. The
 * two ways share how a refusal or a lost answer is handled and differ in what they do on success.
 * After a lost answer, CurrentStock appears in the dialog so the user can see whether the change
 * has arrived.
 */
import { useState } from 'react';
import { STORAGE_CENTER_FEATURES } from '../../centers/centerRights';
import { centerRefusal } from '../../centers/centerTexts';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { InventoryService } from '../../server/services/InventoryService';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import { changeStockRows } from '../../state/slices/businessItemsInventorySlice';
import { setStockLevels } from '../../state/slices/businessItemsSlice';
import {
  Field,
  type IconName,
  Muted,
  showMessage,
  TextField,
  ThemedDropdown,
  useForm,
  useSending,
} from '../../ui';
import { CurrentStock } from './CurrentStock';
import { StockDialog } from './StockDialog';
import { type StockedItem, stockThing } from './stockedItem';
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

interface ChangeStockDialogProps {
  businessItemInventory: StockedItem;
  onClose: () => void;
  /** Where to change the stock; the store's own stock without it. */
  storageCenter?: StorageCenter;
  /** Called once the stock has changed, and when no answer tells whether it has. */
  onStockChanged?: () => void;
}

/**
 * All that tells adding from removing. The movement that is sent holds no direction of its own:
 * the reason's code carries it, so the reasons must fit the kind.
 */
interface StockChangeKind {
  title: string;
  icon: IconName;
  tone: 'success' | 'danger';
  reasonLabel: string;
  reasons: { label: string; value: string }[];
  /** "added", "removed". */
  done: string;
  /**
   * Serves twice: as the text to fall back on when a refusal is put into words, and as the log
   * entry.
   */
  failed: string;
}

/**
 * The dialog compares its kind with this very object to choose between "to" and "from", so it must
 * be passed on as it is; a copy would read as a removal.
 */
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

/**
 * The empty reason matters: the form's check takes it for no choice made, so the user has to pick
 * one.
 */
const BLANK = { quantity: '', reason: '', comment: '' };

function ChangeStockDialog({
  kind,
  businessItemInventory: item,
  onClose,
  storageCenter,
  onStockChanged,
}: ChangeStockDialogProps & { kind: StockChangeKind }) {
  const storeId = useOpenStoreId();
  const { canUserDo } = useAppAccessControl();
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const ownerOnly = !canUserDo(STORAGE_CENTER_FEATURES.manageStock);
  // Starts from the center the caller gave, or from none. From here on otherCenter decides the
  // rules for the quantity, the service called and what is refreshed.
  const center = useCenterPicker(storageCenter ?? null, ownerOnly);
  const { otherCenter } = center;
  // Names the store, the item and the center together, so picking another center makes it a
  // different thing to send.
  const saving = useSending({ things: [stockThing(storeId, item, otherCenter)], inPlace: true });
  const form = useForm(
    BLANK,
    [
      {
        field: 'quantity',
        // The second argument tells whether the stock is in another center. The save reads the
        // quantity with the same flag; if the two differed, a number could pass the check under
        // one rule and be read under another.
        problem: ({ quantity }) => readStockQuantity(quantity, otherCenter !== null).problem,
      },
      { field: 'reason', problem: ({ reason }) => !reason && 'Reason is required' },
    ],
    { stopAtFirst: true },
  );
  const { values, errors, field } = form;
  /** How often the answer was late or lost: each time the user has to see what became of the stock. */
  const [looks, setLooks] = useState(0);

  const save = () => {
    // A center still to be picked ends the save before the form is checked, so nothing is sent and
    // no field is marked.
    if (center.mustPick || !form.check()) return;
    const change = {
      inventoryTypeCode: values.reason,
      quantity: readStockQuantity(values.quantity, otherCenter !== null).quantity,
      inventoryComment: stockCommentForApi(values.comment),
    };
    // Shared by both services, which add their own done. The values are those of the render that
    // sent them, so showsSent can compare the form with what really went out.
    const outcomes = {
      showsSent: () => form.shows(values),
      // A refusal may mean that the screen is out of date, so the centers are checked again, and
      // the store's own stock is refreshed when that was the one to change.
      refused: (answer: ApiEnvelope) => {
        void center.recheck();
        // There is often less left than shows.
        if (!otherCenter) void refreshStock(storeId);
        return (otherCenter ? centerRefusal : apiErrorText)(answer, kind.failed);
      },
      lost: {
        happened: `The stock has been ${kind.done}`,
        look: "look at the item's stock",
      } as const,
      // The count is also the key of CurrentStock: going from 0 to 1 brings it up, and from 1 to 2
      // mounts a new one, which starts with a read of its own. The caller is told as well, because
      // the change may have gone through.
      lookAgain: () => {
        setLooks((count) => count + 1);
        onStockChanged?.();
        void refreshStock(storeId);
      },
      log: kind.failed,
    };
    // Another center's stock goes its own way and returns here, so the call for the store's own
    // stock below never runs as well.
    if (otherCenter) {
      const { storageCenterId, storageCenterName } = otherCenter;
      return void saving.run(
        () =>
          StorageCenterService.manageStock(storeId, storageCenterId, {
            ...change,
            businessItemId: Number(item.businessItemId),
          }),
        {
          ...outcomes,
          // The answer isn't read for a new level. The stock is refreshed from the server instead,
          // and the caller is told before the dialog closes.
          done: () => {
            showMessage(
              `Stock ${kind.done} ${kind === ADDING ? 'to' : 'from'} ${storageCenterName}.`,
            );
            onStockChanged?.();
            void refreshStock(storeId);
            return saving.leave(onClose, 1500);
          },
        },
      );
    }
    const { businessItemId } = item;
    void saving.run(
      () => InventoryService.manageStockLevel(storeId, { ...change, storeId, businessItemId }),
      {
        ...outcomes,
        // The row in the answer goes into both slices, so the item list and the stock list show
        // the same level without waiting for a load. An answer without a row still calls
        // itemsChanged, with nothing to put in place.
        done: ({ data }) => {
          const row = data?.businessItemInventory;
          void itemsChanged(storeId, row ? [setStockLevels([row]), changeStockRows([row])] : []);
          showMessage(`Stock ${kind.done} successfully and Synced`);
          onStockChanged?.();
          return saving.leave(onClose, 2000);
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
      saving={saving}
      onConfirm={save}
      onClose={onClose}
      intro={
        looks > 0 ? (
          <CurrentStock key={looks} storeId={storeId} item={item} otherCenter={otherCenter} />
        ) : null
      }
    >
      <TextField
        label="Quantity"
        placeholder="0"
        keyboardType="decimal-pad"
        {...field('quantity')}
      />
      <Field label={kind.reasonLabel} error={errors.reason}>
        <ThemedDropdown
          data={kind.reasons}
          labelField="label"
          valueField="value"
          value={values.reason}
          placeholder={`Select ${kind.reasonLabel.toLowerCase()}`}
          accessibilityLabel={kind.reasonLabel}
          onChange={({ value }) => form.change({ reason: value })}
        />
      </Field>
      <TextField
        label={STOCK_COMMENT_LABEL}
        placeholder={STOCK_COMMENT_HINT}
        multiline
        numberOfLines={2}
        maxLength={STOCK_COMMENT_MAX}
        {...field('comment')}
        style={{ marginBottom: 2 }}
      />
      <Muted style={{ textAlign: 'right' }}>{stockCommentCount(values.comment)}</Muted>
    </StockDialog>
  );
}
