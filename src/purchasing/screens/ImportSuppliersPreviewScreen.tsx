import { useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { SupplierService } from '../../server/services/SupplierService';
import { useRouteParams } from '../../ui';
import { ContactReviewScreen } from '../../ui/sheetImport';
import {
  applySupplierImportErrors,
  editSupplierRow,
  removeSupplierRow,
  toSupplierReviewRows,
} from '../suppliers/import/supplierImportRows';
import { SUPPLIER_COLUMNS } from '../suppliers/supplierColumns';
import { useSupplierRights } from '../suppliers/supplierRights';

/** Shows the checked suppliers of a file, and imports them. */
export function ImportSuppliersPreviewScreen() {
  const { rows: checked, draft } = useRouteParams('ImportSuppliersPreviewScreen');
  const { canUpdate } = useSupplierRights();
  const { loadSuppliers } = useAppDataLoader();
  const [checkedRows] = useState(() => toSupplierReviewRows(checked));
  return (
    <ContactReviewScreen
      noun="supplier"
      columns={SUPPLIER_COLUMNS}
      checkedRows={checkedRows}
      draft={draft}
      edit={(rows, rowId, field, text) => editSupplierRow(rows, rowId, field, text, canUpdate)}
      remove={removeSupplierRow}
      applyErrors={applySupplierImportErrors}
      send={SupplierService.importSuppliers}
      reload={loadSuppliers}
    />
  );
}
