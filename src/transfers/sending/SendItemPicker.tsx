import { useMemo } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { sameAsNumbers } from '../../state/ids';
import type { BusinessItem } from '../../state/records';
import { joined, OptionPicker, type PickerOption, quantityOrDash } from '../../ui';
import { onHandOf } from '../transferableItems';
import type { TransferDraftLine } from './transferDraft';

interface SendItemPickerProps {
  storeName: string;
  items: readonly BusinessItem[];
  lines: readonly TransferDraftLine[];
  /** The line that the item is for. */
  lineKey: string;
  onPick: (itemId: number) => void;
  onClose: () => void;
}

/** The store's items that can be sent. None can stand on two lines. */
export function SendItemPicker(props: SendItemPickerProps) {
  const { storeName, items, lines, lineKey, onPick, onClose } = props;
  const { loadBusinessItems } = useAppDataLoader();
  const options = useMemo(() => {
    const placed = lines.filter(({ sourceBusinessItemId }) => sourceBusinessItemId !== null);
    return items.map((item): PickerOption => {
      const onHand = onHandOf(item);
      const line = placed.filter(({ sourceBusinessItemId }) =>
        sameAsNumbers(sourceBusinessItemId, item.businessItemId),
      );
      const isElsewhere = line.some(({ key }) => key !== lineKey);
      return {
        key: String(item.businessItemId),
        title: item.businessItemName,
        subtitle: joined(item.businessItemSku, item.businessItemMeasurementUnit),
        right: `${quantityOrDash(onHand)} on hand`,
        disabled: isElsewhere || onHand <= 0,
        disabledReason: isElsewhere ? 'Already on another line' : '0 in stock',
        selected: line.some(({ key }) => key === lineKey),
      };
    });
  }, [items, lines, lineKey]);
  return (
    <OptionPicker
      title={`Item to send from ${storeName}`}
      options={options}
      emptyText="No items that track stock."
      filledBy={loadBusinessItems}
      onPick={(key) => onPick(Number(key))}
      onClose={onClose}
    />
  );
}
