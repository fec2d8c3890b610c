import { useMemo } from 'react';
import { sameAsNumbers, sameAsTexts } from '../../state/ids';
import type { StorageCenterItem } from '../../state/records';
import { joined, OptionPicker, type PickerOption, plainQuantity } from '../../ui';
import type { MoveLine } from './moveLines';

interface MoveItemPickerProps {
  sourceName: string;
  items: readonly StorageCenterItem[];
  lines: readonly MoveLine[];
  onPick: (item: StorageCenterItem | undefined) => void;
  onClose: () => void;
}

/** What the source has in stock. */
export function MoveItemPicker({ sourceName, items, lines, onPick, onClose }: MoveItemPickerProps) {
  const options = useMemo(
    () =>
      items.map(
        (item): PickerOption => ({
          key: String(item.businessItemId),
          title: item.businessItemName,
          subtitle: joined(item.businessItemSku, item.businessItemBarcode),
          right: `${plainQuantity(item.quantity)} there`,
          disabled: lines.some((line) => sameAsNumbers(line.businessItemId, item.businessItemId)),
          disabledReason: 'Already on a line',
        }),
      ),
    [items, lines],
  );
  return (
    <OptionPicker
      title={`Item to move from ${sourceName}`}
      options={options}
      emptyText={`Nothing in stock at ${sourceName}.`}
      onPick={(key) => onPick(items.find((item) => sameAsTexts(item.businessItemId, key)))}
      onClose={onClose}
    />
  );
}
