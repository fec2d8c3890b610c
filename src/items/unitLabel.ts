/** The everyday short forms of the tax authority's unit codes. Upper and lower case are different codes. */
const UNIT_LABELS = new Map([
  ['KG', 'kg'],
  ['GRM', 'g'],
  ['MGM', 'mg'],
  ['TNE', 't'],
  ['LBR', 'lb'],
  ['Oz', 'oz'],
  ['LTR', 'L'],
  ['L', 'L'],
  ['mm', 'ml'],
  ['4G', '\u00b5l'],
  ['CCM', 'cm\u00b3'],
  ['CDM', 'dm\u00b3'],
  ['M3', 'm\u00b3'],
  ['MTR', 'm'],
  ['M', 'm'],
  ['CMT', 'cm'],
  ['MM', 'mm'],
  ['KTM', 'km'],
  ['Ft', 'ft'],
  ['In', 'in'],
  ['YRD', 'yd'],
]);

/** "kg" for "KG"; empty for a unit that people don't write behind an amount. */
export const unitLabel = (code: string | null | undefined): string =>
  UNIT_LABELS.get(code ?? '') ?? '';
