/*
 * Starts an import: it explains the file, lets the shared sheet screen take and check it through
 * CustomerService, and passes the checked rows and the draft on to the preview.
 */
import { CustomerService } from '../../server/services/CustomerService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useAppNavigation } from '../../ui';
import { SheetStartScreen } from '../../ui/sheetImport';

/**
 * These are words on the screen only. The limits of rows and size and the meaning of blank cells
 * aren't applied here, so the text must be changed along with them.
 */
const INSTRUCTIONS = [
  'Download the Excel template below. A CSV file with the same columns works too.',
  'Fill in one customer per row. Only the name is required.',
  'Leave Customer Code blank to add a new customer. Keep it to update that customer.',
  'When you update a customer, a blank cell clears that detail. A column you delete keeps that detail as it is.',
  "Up to 2,000 rows and 5 MB per file. You'll review and edit every row before anything is saved.",
];

/** Takes a file of customers and has it checked. */
export function ImportCustomersScreen() {
  const navigation = useAppNavigation();
  // The hint to export first is for owners, because the customer list offers its export button to
  // nobody else. For others the note is false.
  const isOwner = useIsStoreOwner();
  return (
    <SheetStartScreen
      title="Import Customers"
      subtitle="Add or update customers from an Excel file"
      instructions={INSTRUCTIONS}
      note={
        isOwner &&
        'Already have customers? Export them, edit the file, upload it here to update them.'
      }
      reviewLabel="Review Customers"
      service={CustomerService}
      onChecked={(rows, draft) =>
        navigation.navigate('ImportCustomersPreviewScreen', { rows, draft })
      }
    />
  );
}
