/*
 * Draws the stock cell of an import row, with rules that depend on whether the row adds or updates
 * an item and on who is importing.
 */
import type { ComponentProps } from 'react';
import { IconButton } from '../../ui';
import { SheetField } from '../../ui/sheetImport';
import type { ItemImportRow } from './itemImportRow';
import { stockChangeText } from './itemImportRules';

interface StockCountFieldProps
  extends Pick<ComponentProps<typeof SheetField>, 'value' | 'error' | 'onChange' | 'style'> {
  row: ItemImportRow;
  isOwner: boolean;
}

/** A new item's opening stock, or what was counted of an existing one; the latter is the owner's to change. */
export function StockCountField({ row, isOwner, ...cell }: StockCountFieldProps) {
  const isUpdate = row.action === 'update';
  // Others can't type a count for an existing item, but they can clear one from the file with the
  // button at the right. A blank count is left out of the import.
  const locked = isUpdate && !isOwner;
  const isBlank = row.stockLevel.trim() === '';
  // The owner hint appears only where stockChangeText has nothing to tell.
  const note = isUpdate
    ? (stockChangeText(row.currentStock, row.stockLevel) ?? (locked && 'Store owner only'))
    : null;
  return (
    <SheetField
      {...cell}
      label="Stock Count"
      keyboardType="numeric"
      disabled={locked}
      note={note}
      right={
        locked && !isBlank ? (
          <IconButton
            icon="close"
            size={20}
            accessibilityLabel="Clear Stock Count"
            onPress={() => cell.onChange('')}
          />
        ) : null
      }
    />
  );
}
