/*
 * Offers the items that can go on a move and hands the picked one back whole. It starts from what
 * was read of the source and, when that was only a part, adds the store's other stock items.
 * OptionPicker works with text keys, so the pick is looked up again among the offered items.
 */
import { useMemo } from 'react';
import { holdsStock } from '../../items/businessItem';
import { sameAsNumbers, sameAsTexts } from '../../state/ids';
import type { BusinessItem, StorageCenterItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { joined, OptionPicker, type PickerOption, plainQuantity } from '../../ui';
import type { MoveLine } from './moveLines';

/**
 * Both kinds are offered in one list; the presence of quantity tells them apart.
 */
type MovedItem = StorageCenterItem | BusinessItem;

interface MoveItemPickerProps {
  sourceName: string;
  items: readonly StorageCenterItem[];
  /** The source has more than these: any other item of the store may be there. */
  hasMore: boolean;
  lines: readonly MoveLine[];
  onPick: (item: MovedItem | undefined) => void;
  onClose: () => void;
}

/** What the source has in stock. */
export function MoveItemPicker(props: MoveItemPickerProps) {
  const { sourceName, items, hasMore, lines, onPick, onClose } = props;
  const storeItems = useAppSelector((state) => state.businessItems.businessItems);
  const offered = useMemo((): MovedItem[] => {
    if (!hasMore) return [...items];
    // A Set doesn't convert types, so ids are made numbers on both sides: "12" and 12 would
    // otherwise count as two items and the item would be offered twice.
    const listed = new Set(items.map(({ businessItemId }) => Number(businessItemId)));
    const others = storeItems.filter(
      (item) => holdsStock(item) && !listed.has(Number(item.businessItemId)),
    );
    // Items known to be at the source come first, the merely possible ones after them.
    return [...items, ...others];
  }, [items, hasMore, storeItems]);
  // Only items with a quantity show how much is there. An item already on a line stays visible but
  // can't be picked.
  const options = useMemo(
    () =>
      offered.map(
        (item): PickerOption => ({
          key: String(item.businessItemId),
          title: item.businessItemName,
          subtitle: joined(item.businessItemSku, item.businessItemBarcode),
          right: 'quantity' in item ? `${plainQuantity(item.quantity)} there` : undefined,
          disabled: lines.some((line) => sameAsNumbers(line.businessItemId, item.businessItemId)),
          disabledReason: 'Already on a line',
        }),
      ),
    [offered, lines],
  );
  // A key that matches no offered item reaches onPick as undefined.
  return (
    <OptionPicker
      title={`Item to move from ${sourceName}`}
      options={options}
      emptyText={`Nothing in stock at ${sourceName}.`}
      onPick={(key) => onPick(offered.find((item) => sameAsTexts(item.businessItemId, key)))}
      onClose={onClose}
    />
  );
}
