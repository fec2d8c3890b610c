import { useState } from 'react';
import { systemAlert } from '../../platform/alert';
import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { ImportAnswer } from '../../server/services/payloads';
import { useIsStoreOwner } from '../../state/accessRights';
import type { RecordId } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import { doneWhen, useWrite } from '../../ui';
import { type Messages, readRowErrors } from '../../ui/sheetImport';
import { importResult } from './importResult';
import { type ItemImportRow, toImportPayload } from './itemImportRow';

const failed = (message: string) => void systemAlert({ title: 'Import failed', message });

/** Sends the reviewed rows: all of them are imported, or none. */
export function useItemImport(
  rows: readonly ItemImportRow[],
  storageCenterId: RecordId | null,
  /** Gets what the service found wrong, by row. */
  onRefused: (byRow: ReadonlyMap<string, Messages>) => void,
) {
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const { refreshStock } = useAppDataLoader();
  const { busy, run } = useWrite();
  const [result, setResult] = useState<string | null>(null);

  const handleImport = () => {
    const items = rows.map((row) => toImportPayload(row, isOwner));
    const imported = ({ data }: ApiEnvelope<ImportAnswer>) => {
      void refreshStock(storeId);
      setResult(importResult(data, rows));
    };
    void run(() => BusinessItemService.importBusinessItems(storeId, items, storageCenterId), {
      judge: doneWhen(({ success }) => success === true),
      done: imported,
      // A long file on a bad line may well take longer than the user was kept waiting.
      late: imported,
      refused: ({ message, errors }) => {
        const { byRow } = readRowErrors(errors, rows, { blankText: 'Invalid value.' });
        onRefused(byRow);
        const text = message || 'Some rows were rejected. Nothing was imported.';
        failed(byRow.size > 0 ? `${text}\n\nFix the rows marked in red and import again.` : text);
      },
      unknown: (error) => {
        logFailure('Import error', error);
        failed('Could not reach the server. Please try again.');
        // It may have been imported all the same, and the list should tell.
        void refreshStock(storeId);
      },
    });
  };
  return { importing: busy, handleImport, result };
}
