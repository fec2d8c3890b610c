import type { BusinessItem } from '../state/records';

interface BarcodeIndex {
  asText: Map<string, number>;
  asNumber: Map<number, number>;
}

/** Under the bars, a code of digits is printed with blanks, and may be typed so; no scanner reads them. */
const asScanned = (barcode: string): string =>
  /^[\d\s]+$/.test(barcode) ? barcode.replace(/\s/g, '') : barcode;

/** A list is never changed in place, so its index holds for as long as the list does. */
const indexes = new WeakMap<readonly BusinessItem[], BarcodeIndex>();

function indexOf(items: readonly BusinessItem[]): BarcodeIndex {
  const known = indexes.get(items);
  if (known) return known;
  const index: BarcodeIndex = { asText: new Map(), asNumber: new Map() };
  items.forEach(({ businessItemBarcode }, place) => {
    const barcode: unknown = businessItemBarcode;
    const text = typeof barcode === 'string' ? asScanned(barcode) : '';
    if (text !== '' && !index.asText.has(text)) {
      index.asText.set(text, place);
    } else if (typeof barcode === 'number' && !index.asNumber.has(barcode)) {
      index.asNumber.set(barcode, place);
    }
  });
  indexes.set(items, index);
  return index;
}

/**
 * The first item with the scanned barcode. Texts must be identical but for printed blanks; a barcode that the
 * service sent as a number has lost its leading zeros, so there those of the scanned text don't count.
 */
export function findItemByBarcode(
  items: readonly BusinessItem[],
  scanned: string,
): BusinessItem | undefined {
  const code = asScanned(scanned);
  if (code === '') return undefined;
  const { asText, asNumber } = indexOf(items);
  const places = [asText.get(code), asNumber.get(Number(code))];
  const first = Math.min(...places.map((place) => place ?? items.length));
  return items[first];
}
