/** Short cuts of the tax authority's lists: enough to fill the pickers and search in them. */

export const MEASUREMENT_UNITS: readonly { code: string; codeName: string }[] = [
  { code: 'U', codeName: 'Pieces/item [Number]' },
  { code: 'KG', codeName: 'Kilo-Gramme' },
  { code: 'GRM', codeName: 'Gramme' },
  { code: 'L', codeName: 'Litre' },
  { code: 'M', codeName: 'Metre' },
  { code: 'PA', codeName: 'Packet' },
  { code: 'BX', codeName: 'Box' },
  { code: 'DZ', codeName: 'Dozen' },
  { code: 'BG', codeName: 'Bag' },
  { code: 'HUR', codeName: 'Hour' },
];

/**
 * Each pair is code first, then name. The order is the one that searches and pages show: with 26
 * rows and 20 to a page, an empty search puts the last six on page 2.
 */
const CLASSES: readonly (readonly [code: string, name: string])[] = [
  ['50131700', 'Milk and butter products'],
  ['50181900', 'Bread and biscuits'],
  ['50221100', 'Rice, maize and other grains'],
  ['50151500', 'Cooking oils'],
  ['50161500', 'Sugar and sweets'],
  ['50202300', 'Soft drinks and juices'],
  ['50201700', 'Coffee and tea'],
  ['50112000', 'Meat and fish'],
  ['50131600', 'Eggs'],
  ['50300000', 'Fresh fruit'],
  ['50400000', 'Fresh vegetables'],
  ['53131600', 'Soap and personal care'],
  ['47131800', 'Cleaning products'],
  ['44121700', 'Pens and writing supplies'],
  ['26111700', 'Batteries'],
  ['27111700', 'Hand tools'],
  ['31162000', 'Nails and screws'],
  ['31211500', 'Paints'],
  ['30111600', 'Cement and lime'],
  ['26121600', 'Electrical cable'],
  ['39101600', 'Light bulbs'],
  ['40171500', 'Pipes and fittings'],
  ['51142000', 'Pain and fever medicines'],
  ['42311500', 'Bandages and dressings'],
  ['51191900', 'Vitamins and supplements'],
  ['72101500', 'Building repair services'],
];

/**
 * Gives the pairs the field names that the routes filter on and send. itemClsCd stays text, as it
 * is compared with an item's businessItemClassCode and searched by parts.
 */
export const CLASSIFICATION_CODES = CLASSES.map(([itemClsCd, itemClsNm]) => ({
  itemClsCd,
  itemClsNm,
}));

/**
 * 'A' has to stay first, as it becomes the default for stores registered for VAT. TOT and the levy
 * codes are added in codesFor, not here.
 */
export const TAX_CODES: readonly string[] = ['A', 'B', 'C1', 'C2', 'C3', 'D', 'E', 'RVAT'];
