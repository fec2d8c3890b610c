/*
 * Turns the checked rows from the route into rows the user can edit, and sends them to the import
 * once they have been reviewed. The rows live in useReviewedRows under the draft; the cards, the
 * class dialog and the bulk tax choice all edit them through the same change function. Messages by
 * row id come back through mark and land in the same rows, so errorsOf, the counts and the cards
 * follow from one list. When there is a result, a dialog shows it, and closing that leads to the
 * items menu.
 */
import { useCallback, useMemo, useState } from 'react';
import { endDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { useShowAccountingSync } from '../../tax/accountingSync';
import { MessageDialog, ProblemDialog, useRouteParams, useStoreMenu } from '../../ui';
import { type Messages, SheetReviewScreen, useReviewedRows } from '../../ui/sheetImport';
import { itemsById } from '../businessItem';
import { ClassCodeDialog } from '../import/ClassCodeDialog';
import { ImportItemCard } from '../import/ImportItemCard';
import { ImportSummary } from '../import/ImportSummary';
import {
  changeImportRows,
  fromCheckRow,
  type ItemImportRow,
  withCalculatedPrices,
  withStoredCosts,
} from '../import/itemImportRow';
import { useImportLimits } from '../import/useImportLimits';
import { useItemImport } from '../import/useItemImport';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Shows every item of the file for review, and imports them together. */
export function ImportBusinessItemsPreviewScreen() {
  const { rows: checked, draft, ...center } = useRouteParams('ImportBusinessItemsPreviewScreen');
  const { showMenuScreen } = useStoreMenu();
  const { pluralTitle } = useBusinessItemLabels();
  const limits = useImportLimits();
  const hasAccounting = useShowAccountingSync();
  // The first rows are made in steps: file rows become import rows, calculated prices go in, then
  // the stored costs. The items are read from the store inside the function, without a
  // subscription, so later changes to them don't redraw this screen.
  const { rows, setRows, change, changes } = useReviewedRows(
    draft,
    () =>
      withStoredCosts(
        withCalculatedPrices(checked.map(fromCheckRow)),
        itemsById(store.getState().businessItems.businessItems),
      ),
    changeImportRows,
  );
  // A tax picked in the summary is a change without a rowId. The last such change holds the code
  // to show as picked; with none, the summary gets null.
  const bulkTax = changes.filter(({ rowId }) => rowId === undefined).at(-1);
  // Holds the id and not the row, so that the dialog gets the row as it stands after edits. An id
  // that matches no row shows no dialog.
  const [classRowId, setClassRowId] = useState<string | null>(null);
  const classRow = rows.find(({ rowId }) => rowId === classRowId);

  // Merges by field: a row with a message on its name that now gets one on its price keeps both,
  // and a new message replaces an old one on the same field. Rows that aren't in the map stay the
  // same objects.
  const mark = (byRow: ReadonlyMap<string, Messages>) =>
    setRows((before) =>
      before.map((row) => {
        const found = byRow.get(row.rowId);
        return found ? { ...row, serverErrors: { ...row.serverErrors, ...found } } : row;
      }),
    );
  const { importing, handleImport, result } = useItemImport(
    rows,
    center.storageCenterId,
    mark,
    () => void store.dispatch(endDraft(draft)),
  );

  const { errorsOf } = limits;
  // Whatever isn't 'create' counts as an update: 10 rows with 7 to create give 3 updates. The
  // invalid figure counts rows, not messages, so a row with two errors adds one.
  const figures = useMemo(() => {
    const create = rows.filter(({ action }) => action === 'create').length;
    const errors = rows.map(errorsOf);
    return {
      create,
      update: rows.length - create,
      invalid: errors.filter((found) => Object.keys(found).length > 0).length,
      hasWrongSync: errors.some((found) => found.businessItemAccountingSyncEnabled),
      countsStock: rows.some((row) => row.action === 'update' && row.stockLevel.trim() !== ''),
    };
  }, [rows, errorsOf]);
  // A row with an error on its sync setting brings the setting into view even without accounting;
  // otherwise the row would count as invalid with its cause hidden.
  const showsSync = hasAccounting || figures.hasWrongSync;

  const renderRow = useCallback(
    (row: ItemImportRow, position: number) => (
      <ImportItemCard
        row={row}
        position={position}
        limits={limits}
        showsSync={showsSync}
        onChange={change}
        onPickClass={setClassRowId}
      />
    ),
    [limits, showsSync, change],
  );

  return (
    <>
      <SheetReviewScreen
        title={`Review ${pluralTitle}`}
        noun="item"
        rows={rows}
        counts={figures}
        isInvalid={(row) => Object.keys(errorsOf(row)).length > 0}
        renderRow={renderRow}
        importing={importing.busy}
        onImport={handleImport}
        summary={
          <ImportSummary
            centerName={center.storageCenterName}
            countsStock={figures.countsStock}
            taxTypes={limits.taxTypes}
            bulkTax={bulkTax?.text ?? null}
            onBulkTax={(code) => change({ field: 'businessItemApplicableTax', text: code })}
          />
        }
      />
      {classRow ? (
        <ClassCodeDialog
          row={classRow}
          onPick={(code) => {
            change({ rowId: classRow.rowId, field: 'businessItemClassCode', text: code });
            setClassRowId(null);
          }}
          onClose={() => setClassRowId(null)}
        />
      ) : null}
      <ProblemDialog problem={importing.problem} onClose={importing.closeProblem} />
      <MessageDialog
        visible={result !== null}
        icon="check-circle-outline"
        title="Import Completed"
        text={result ?? ''}
        closeLabel="Okay"
        onClose={() => showMenuScreen('businessItems')}
      />
    </>
  );
}
