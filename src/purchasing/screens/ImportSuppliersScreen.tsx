import { SupplierService } from '../../server/services/SupplierService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useAppNavigation } from '../../ui';
import { SheetStartScreen } from '../../ui/sheetImport';

const INSTRUCTIONS = [
  'Download the Excel template below. A CSV file with the same columns works too.',
  'Fill in one supplier per row. The name and the phone number are required. Type the phone with its country code, like +260 97 123 4567.',
  'Leave Supplier Code blank to add a new supplier. Keep it to update that supplier.',
  "When you update a supplier, a blank cell clears that detail (the name and phone can't be cleared). A column you delete keeps that detail as it is.",
  "Up to 2,000 rows and 5 MB per file. You'll review and edit every row before anything is saved.",
];

/** Takes a file of suppliers and has it checked. */
export function ImportSuppliersScreen() {
  const navigation = useAppNavigation();
  const isOwner = useIsStoreOwner();
  return (
    <SheetStartScreen
      title="Import Suppliers"
      subtitle="Add or update suppliers from an Excel file"
      instructions={INSTRUCTIONS}
      note={
        isOwner &&
        'Already have suppliers? Export them, edit the file, upload it here to update them.'
      }
      reviewLabel="Review Suppliers"
      service={SupplierService}
      onChecked={(rows, draft) =>
        navigation.navigate('ImportSuppliersPreviewScreen', { rows, draft })
      }
    />
  );
}
