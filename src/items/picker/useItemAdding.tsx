import { useRef, useState } from 'react';
import type { BusinessItem } from '../../state/records';
import { type CartAction, showMessage } from '../../ui';
import { BusinessItemScanDialog } from './BusinessItemScanDialog';
import { BusinessItemSelectionDialog } from './BusinessItemSelectionDialog';

/**
 * The two ways in which items get into a cart: the buttons for its bar, and the picker or scanner that
 * they open.
 */
export function useItemAdding(add: (item: BusinessItem) => void) {
  const [open, setOpen] = useState<'pick' | 'scan' | null>(null);
  const picked = useRef(false);
  const close = () => setOpen(null);
  const pick = (item: BusinessItem) => {
    picked.current = true;
    add(item);
  };
  const scan = (item: BusinessItem | undefined) => {
    picked.current = false;
    if (item) add(item);
    else showMessage('Product Not Found!');
  };
  const actions: CartAction[] = [
    { icon: 'plus', label: 'Item', onPress: () => setOpen('pick') },
    { icon: 'camera', label: 'Scan', onPress: () => setOpen('scan') },
  ];
  return {
    actions,
    picker: (
      <>
        {open === 'pick' && <BusinessItemSelectionDialog close={close} handleSelectResult={pick} />}
        {open === 'scan' && <BusinessItemScanDialog close={close} handleScanResult={scan} />}
      </>
    ),
    /** The search has the keyboard up already: the quantity can follow at once. Scans follow each other. */
    asksQuantity: picked.current,
  };
}
