import type { BusinessItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { findItemByBarcode } from '../barcodes';
import { BarcodeScanner } from '../scanner/BarcodeScanner';

interface BusinessItemScanDialogProps {
  close: () => void;
  /** Gets nothing when no item has the barcode that was read. */
  handleScanResult: (item: BusinessItem | undefined) => void;
}

/** Finds an item of the open store by its barcode. Mount it to open it. */
export function BusinessItemScanDialog({ close, handleScanResult }: BusinessItemScanDialogProps) {
  const items = useAppSelector((state) => state.businessItems.businessItems);
  return (
    <BarcodeScanner
      close={close}
      handleScanResult={(code) => handleScanResult(findItemByBarcode(items, code))}
    />
  );
}
