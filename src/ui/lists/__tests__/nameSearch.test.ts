/*
 * Pins down which typed texts find a name. The name is prepared by `searchText`, and `nameSearch`
 * turns the typed text into a test for names prepared that way.
 */
import { nameSearch, searchText } from '../nameSearch';

// Looser matching has to stop at numbers and word ends. '49' is found in 'Ann 149' because it
// stands there as typed, but 'sugar 2kg' doesn't stand in 'Sugar 12kg', and taken word by word its
// 2 would be a mere tail of 12. Likewise 'tea' may not be put together across the space of 'Meat
// Easy', though 'coca cola' does find 'CocaCola'.
it.each([
  // What people and their keyboards type.
  ['Brown Bread', 'bread ', true],
  ['Brown Bread', 'Bread. ', true],
  ['Sugar 2 kg', 'sugar 2kg', true],
  ['Sugar 2kg', '2 kg sugar', true],
  ['Mango Juice 500ml', 'juice mango', true],
  ['Agnes Tembo', 'Tembo Agnes', true],
  ['CocaCola', 'coca cola', true],
  ['Coca-Cola 300ml', 'cocacola', true],
  ["Kellogg's Corn Flakes", 'kelloggs', true],
  ['Café Touba', 'cafe', true],
  ['Cafe Touba', 'café t', true],
  ['Sugar\u00a02 kg', '2kg', true],
  ['Cola (500 ml)', 'cola 500ml', true],
  ['Water 1.5 l', 'water 1,5l', true],
  ['Voucher 1,000', 'voucher 1000', true],
  ['Voucher 1000', 'voucher 1,000', true],
  ['Voucher 1,000', 'voucher 1,0', true],
  ['Airtime K1,000', 'airtime k1,000', true],
  ['Airtime K1,000', 'k1000', true],
  ['Lot 1,000,000', 'lot 1000000', true],
  ['Sugar 1.250 kg', 'sugar 1,250 kg', true],
  ['Panadol,500mg', 'panadol 500mg', true],
  ['No.1 Soap', 'soap no 1', true],
  ['Timber 2 x 4', '2x4', true],
  ['Timber 2×4', 'timber 2 x 4', true],
  ['Bolt M12 x 50', 'm12x50', true],
  ['Tiles 30 x 30 cm', 'tiles 30x30cm', true],
  ['Paracetamol 120 mg/5 ml', 'paracetamol 120mg/5ml', true],
  ['Timber 12 x 4', 'timber 2x4', false],
  ['Tea Bags, 100', 'tea bags,100', true],
  ['Head & Shoulders', 'head and shoulders', true],
  ['Mwamba and Sons', 'mwamba & sons', true],
  // What a look for the text as it is typed finds.
  ['Ann 149', '49', true],
  ['Ann 149', 'n 149', true],
  ['Strawberry Jam', 'berry j', true],
  // No chance hits.
  ['Meat Easy', 'tea', false],
  ['Sugar 12kg', 'sugar 2kg', false],
  ['Sugar 1.2kg', '2kg sugar', false],
  ['Sugar 1kg\nRice 2kg', 'sugar 2kg', false],
  ['Mango Juice', 'mango soap', false],
])('"%s" for "%s": %s', (name, typed, isFound) => {
  expect(nameSearch(typed)(searchText(name))).toBe(isFound);
});
