/*
 * Leads from an item to the dialog that changes its stock. An item comes either from a tap on a
 * row, through choose, or from the picker that changeStock opens; both set the chosen item, which
 * opens the list of actions. Picking an action clears the chosen item and either opens the add or
 * remove dialog or starts a move. The caller has to render the returned dialogs, as every step
 * shows up there.
 */
import { useCallback, useMemo, useState } from 'react';
import { holdsStock } from '../../items/businessItem';
import { AddStockDialog, RemoveStockDialog } from '../../items/stock/ChangeStockDialog';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { sameAsTexts } from '../../state/ids';
import type { BusinessItem, StorageCenter, StorageCenterItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { joined, OptionPicker, type PickerOption, plainQuantity } from '../../ui';
import { useStartMove } from '../useStartMove';
import { ItemActionsDialog } from './ItemActionsDialog';
import type { CenterActions } from './useCenterActions';

type ChosenItem = Pick<BusinessItem, 'businessItemId' | 'businessItemName'>;

interface StockChange {
  /**
   * Both dialogs are kept under the type of AddStockDialog, so they must go on taking the same
   * props.
   */
  Dialog: typeof AddStockDialog;
  item: ChosenItem;
}

interface Settings {
  center: StorageCenter | null;
  title: string;
  actions: CenterActions;
  rows: readonly StorageCenterItem[];
  onStockChanged: () => void;
}

/**
 * Looks at add and remove only; a right to move does not alter the title.
 */
function pickerTitle({ add, remove }: CenterActions, title: string): string {
  if (add && remove) return `Add or remove stock at ${title}`;
  return `${add ? 'Add' : 'Remove'} stock at ${title}`;
}

/** From an item of a center, or one picked for it, to the change of its stock. */
export function useItemActions({ center, title, actions, rows, onStockChanged }: Settings) {
  const startMove = useStartMove();
  const [picking, setPicking] = useState(false);
  const [chosen, setChosen] = useState<ChosenItem | null>(null);
  const [changing, setChanging] = useState<StockChange | null>(null);

  const close = () => setChosen(null);
  // Makes the press handler for one of the two dialogs. close() only asks for a new render, so the
  // chosen item of this render can still be read after it. The component is kept inside an object,
  // since a state setter given a bare function would call it.
  const change = (Dialog: typeof AddStockDialog) => () => {
    close();
    if (chosen) setChanging({ Dialog, item: chosen });
  };
  return {
    changeStock: () => setPicking(true),
    choose: useCallback((item: ChosenItem) => setChosen(item), []),
    dialogs: (
      <>
        {picking ? (
          <ItemPicker
            title={pickerTitle(actions, title)}
            rows={rows}
            onPick={(item) => {
              // The picker closes even when the key matches no item; then nothing is chosen and no
              // further dialog opens.
              setPicking(false);
              if (item) setChosen(item);
            }}
            onClose={() => setPicking(false)}
          />
        ) : null}
        {center && chosen ? (
          <ItemActionsDialog
            name={chosen.businessItemName}
            actions={actions}
            onAdd={change(AddStockDialog)}
            onRemove={change(RemoveStockDialog)}
            onMove={() => {
              close();
              startMove(center.storageCenterId, chosen.businessItemId);
            }}
            onClose={close}
          />
        ) : null}
        {center && changing ? (
          <changing.Dialog
            businessItemInventory={changing.item}
            storageCenter={center}
            onStockChanged={onStockChanged}
            onClose={() => setChanging(null)}
          />
        ) : null}
      </>
    ),
  };
}

interface ItemPickerProps {
  title: string;
  rows: readonly StorageCenterItem[];
  onPick: (item: BusinessItem | undefined) => void;
  onClose: () => void;
}

/** Any item of the store that has stock, whether the center holds some of it or not. */
function ItemPicker({ title, rows, onPick, onClose }: ItemPickerProps) {
  const items = useAppSelector((state) => state.businessItems.businessItems);
  const { loadBusinessItems } = useAppDataLoader();
  const options = useMemo(() => {
    // Ids become texts because a Map would treat 7 and "7" as different keys. The rows are those
    // passed in, so an item that is not among them gets no "here" text, while a row with quantity
    // 0 still does.
    const held = new Map(rows.map((row) => [String(row.businessItemId), row.quantity]));
    return items.filter(holdsStock).map((item): PickerOption => {
      const key = String(item.businessItemId);
      const quantity = held.get(key);
      return {
        key,
        title: item.businessItemName,
        subtitle: joined(item.businessItemSku, item.businessItemBarcode),
        right: quantity === undefined ? undefined : `${plainQuantity(quantity)} here`,
      };
    });
  }, [items, rows]);
  return (
    <OptionPicker
      title={title}
      options={options}
      emptyText="No items that track stock."
      filledBy={loadBusinessItems}
      onPick={(key) => onPick(items.find((item) => sameAsTexts(item.businessItemId, key)))}
      onClose={onClose}
    />
  );
}
