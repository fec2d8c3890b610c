import type { BusinessItem } from '../state/records';

interface BarcodeIndex {
  asText: Map<string, number>;
  asNumber: Map<number, number>;
}

/** A list is never changed in place, so its index holds for as long as the list does. */
const indexes = new WeakMap<readonly BusinessItem[], BarcodeIndex>();

function indexOf(items: readonly BusinessItem[]): BarcodeIndex {
  const known = indexes.get(items);
  if (known) return known;
  const index: BarcodeIndex = { asText: new Map(), asNumber: new Map() };
  items.forEach(({ businessItemBarcode }, place) => {
    const barcode: unknown = businessItemBarcode;
    if (typeof barcode === 'string' && barcode !== '' && !index.asText.has(barcode)) {
      index.asText.set(barcode, place);
    } else if (typeof barcode === 'number' && !index.asNumber.has(barcode)) {
      index.asNumber.set(barcode, place);
    }
  });
  indexes.set(items, index);
  return index;
}

/**
 * The first item with the scanned barcode. Texts must be identical; a barcode that the service sent as a
 * number has lost its leading zeros, so there those of the scanned text don't count.
 */
export function findItemByBarcode(
  items: readonly BusinessItem[],
  scanned: string,
): BusinessItem | undefined {
  if (scanned.trim() === '') return undefined;
  const { asText, asNumber } = indexOf(items);
  const places = [asText.get(scanned), asNumber.get(Number(scanned))];
  const first = Math.min(...places.map((place) => place ?? items.length));
  return items[first];
}
