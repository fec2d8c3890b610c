/*
 * Turns the rows handed over by the import screen into review rows and lets the user mend, remove
 * and send them. The rules for a row live in customerRows and the sending in CustomerService; this
 * code only joins them to the shared review screen.
 */
import { useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useRouteParams } from '../../ui';
import { ContactReviewScreen } from '../../ui/sheetImport';
import { CUSTOMER_COLUMNS, customerRows } from '../import/customerColumns';

/** The customers of a file, to be mended and then imported together. */
export function ImportCustomersPreviewScreen() {
  const { rows, draft } = useRouteParams('ImportCustomersPreviewScreen');
  // The function form runs on the first render only, so the rows are checked once and later
  // renders hand over the same array.
  const [checkedRows] = useState(() => customerRows.toReviewRows(rows));
  const { loadCustomers } = useAppDataLoader();
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  // Owners pass without holding the right by name. Each edit is judged with this flag, and
  // applyEdit gets the row both before and after the change; the other rows stay the same objects.
  const mayUpdate = isOwner || canUserDo('customer.update');
  return (
    <ContactReviewScreen
      noun="customer"
      columns={CUSTOMER_COLUMNS}
      checkedRows={checkedRows}
      draft={draft}
      edit={(before, rowId, field, text) =>
        before.map((row) =>
          row.rowId === rowId
            ? customerRows.applyEdit(row, { ...row, [field]: text }, mayUpdate)
            : row,
        )
      }
      remove={customerRows.removeRow}
      applyErrors={customerRows.applyImportErrors}
      send={CustomerService.importCustomers}
      reload={loadCustomers}
    />
  );
}
