import { holdsStock } from '../../items/businessItem';
import { getTaxLabel } from '../../items/taxTypes';
import { sameAsNumbers } from '../../state/ids';
import type { BusinessItem, StockTransferLine, TaxProfile } from '../../state/records';
import { joined, type PickerOption, quantityOrDash } from '../../ui';
import { onHandOf } from '../transferableItems';
import { SHORT_REASONS } from '../transferFigures';
import {
  CREATE_HERE,
  itemsUsedElsewhere,
  type TransferReceiveLine,
  taxCodeForNewItem,
} from './receiveLines';

export type ReceivePickerKind = 'item' | 'tax' | 'reason';

export const CREATE_LABEL = '➕ Create in this store';

export const taxTypeText = (code: string): string =>
  [code, getTaxLabel(code)].filter(Boolean).join(' — ');

interface PickerContext {
  lines: readonly TransferReceiveLine[];
  index: number;
  sent: StockTransferLine;
  items: readonly BusinessItem[];
  taxProfile: TaxProfile | null;
}

interface ReceivePicker {
  title: string;
  emptyText: string;
  searchPlaceholder: string;
  options: (context: PickerContext) => PickerOption[];
  /** What a pick changes of the line. */
  pick: (key: string) => Partial<TransferReceiveLine>;
}

function itemOptions({ lines, index, items }: PickerContext): PickerOption[] {
  const destination = lines[index]?.destination ?? null;
  const used = itemsUsedElsewhere(lines, index);
  const create: PickerOption = {
    key: CREATE_HERE,
    title: CREATE_LABEL,
    icon: 'plus-circle-outline',
    selected: destination === CREATE_HERE,
    pinned: true,
  };
  return [
    create,
    ...items.map((item): PickerOption => {
      const tracks = holdsStock(item);
      return {
        key: String(item.businessItemId),
        title: item.businessItemName,
        subtitle: joined(item.businessItemSku, item.businessItemMeasurementUnit),
        right: tracks ? `${quantityOrDash(onHandOf(item))} in stock` : undefined,
        searchText: item.businessItemBarcode,
        selected: destination !== CREATE_HERE && sameAsNumbers(item.businessItemId, destination),
        disabled: !tracks || used.has(Number(item.businessItemId)),
        disabledReason: tracks ? 'Already used on another line.' : "Doesn't track stock",
      };
    }),
  ];
}

export const RECEIVE_PICKERS: Record<ReceivePickerKind, ReceivePicker> = {
  item: {
    title: 'Item in this store',
    emptyText: 'No items match.',
    searchPlaceholder: 'Search by name, SKU or barcode',
    options: itemOptions,
    pick: (key) => ({
      destination: key === CREATE_HERE ? CREATE_HERE : Number(key),
      newItemTaxCode: null,
    }),
  },
  tax: {
    title: 'Tax type for the new item',
    emptyText: 'Nothing to pick.',
    searchPlaceholder: 'Search',
    options: ({ lines, index, sent, taxProfile }) => {
      const chosen = lines[index]?.newItemTaxCode;
      const current = taxCodeForNewItem(chosen, sent.sourceTaxCode, taxProfile);
      return (taxProfile?.allowedTaxCodes ?? []).map((code) => ({
        key: code,
        title: taxTypeText(code),
        selected: code === current,
      }));
    },
    pick: (newItemTaxCode) => ({ newItemTaxCode }),
  },
  reason: {
    title: "Why didn't it all arrive?",
    emptyText: 'Nothing to pick.',
    searchPlaceholder: 'Search',
    options: ({ lines, index }) =>
      SHORT_REASONS.map(({ value, label }) => ({
        key: value,
        title: label,
        selected: lines[index]?.shortReason === value,
      })),
    pick: (shortReason) => ({ shortReason }),
  },
};
