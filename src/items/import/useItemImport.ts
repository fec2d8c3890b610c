/*
 * Sends the import rows to the service in one request and turns the answer into store changes, a
 * result text or messages by row. handleImport builds the payload, and useSending runs the request
 * and calls back with its outcome. On success onImported comes first, then the known changes go to
 * the data loader, and last the result text is set. On refusal the errors are matched to the rows
 * and handed to onRefused.
 */
import { useRef, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import type { RecordId } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import { changeStockRows } from '../../state/slices/businessItemsInventorySlice';
import { setSellingPrices, setStockLevels } from '../../state/slices/businessItemsSlice';
import { useSending } from '../../ui';
import { type Messages, readRowErrors } from '../../ui/sheetImport';
import { importResult } from './importResult';
import { type ItemImportRow, toImportPayload } from './itemImportRow';

/** The rows can be changed while they are being imported, and are gone once this is read. */
const WITHOUT_THE_REST =
  '\n\nThis is without what you have changed since. Open the items from the list to change them.';

/** What an import surely did to the items that were there before. The rest comes with the next reload. */
function changesBy(rows: readonly ItemImportRow[], countsStoreStock: boolean) {
  const updated = rows.filter(({ action }) => action === 'update');
  // A count made for one storage center is not the store's own level, so counted stays empty
  // unless storageCenterId is null. A blank cell means nothing was counted and must not reach the
  // slices as a level.
  const counted = updated
    .filter(({ stockLevel }) => countsStoreStock && stockLevel.trim() !== '')
    .map(({ businessItemId, stockLevel }) => ({ businessItemId, stockLevel: stockLevel.trim() }));
  return [
    setSellingPrices(
      updated.map(({ businessItemId, businessItemSellingPrice }) => ({
        businessItemId,
        sellingPrice: businessItemSellingPrice.trim(),
      })),
    ),
    setStockLevels(counted),
    changeStockRows(counted),
  ];
}

/** Sends the reviewed rows: all of them are imported, or none. */
export function useItemImport(
  rows: readonly ItemImportRow[],
  storageCenterId: RecordId | null,
  /** Gets what the service found wrong, by row. */
  onRefused: (byRow: ReadonlyMap<string, Messages>) => void,
  onImported?: () => void,
) {
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const importing = useSending({ things: [`item import:${storeId}`], inPlace: true });
  const latest = useRef(rows);
  // Set on each render, so that a callback started by an earlier render can see the present rows.
  // Its own `rows` are still the ones that were sent.
  latest.current = rows;
  const [result, setResult] = useState<string | null>(null);

  const handleImport = () => {
    const items = rows.map((row) => toImportPayload(row, isOwner));
    void importing.run(
      () => BusinessItemService.importBusinessItems(storeId, items, storageCenterId),
      {
        done: ({ data }) => {
          onImported?.();
          void itemsChanged(storeId, changesBy(rows, storageCenterId === null));
          const text = importResult(data, rows);
          // Compared by identity: this notices an edit only because changed rows arrive as a new
          // array. Rows altered in place would go unnoticed.
          setResult(latest.current === rows ? text : `${text}${WITHOUT_THE_REST}`);
        },
        refused: ({ message, errors }) => {
          // The errors belong to the rows as they were sent, so they are matched against this
          // closure's rows and not against latest.
          const { byRow } = readRowErrors(errors, rows, { blankText: 'Invalid value.' });
          onRefused(byRow);
          const text = message || 'Some rows were rejected. Nothing was imported.';
          const advice = '\n\nFix the rows marked in red and import again.';
          // The advice speaks of rows marked in red, so it is added only when at least one error
          // could be tied to a row.
          return { title: 'Import failed', text: byRow.size > 0 ? `${text}${advice}` : text };
        },
        lost: { happened: 'The items have been imported', look: 'look at the list of items' },
        lookAgain: () => refreshStock(storeId),
        log: 'Import error',
      },
    );
  };
  return { importing, handleImport, result };
}
