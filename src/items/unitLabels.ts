/** Everyday signs of the tax authority's unit codes, whose capitals matter: "mm" is a millilitre. */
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
  ['CCM', 'cm³'],
  ['CDM', 'dm³'],
  ['M3', 'm³'],
  ['MTR', 'm'],
  ['M', 'm'],
  ['CMT', 'cm'],
  ['MM', 'mm'],
  ['KTM', 'km'],
  ['Ft', 'ft'],
  ['In', 'in'],
  ['YRD', 'yd'],
]);

/** "kg" for "KG"; empty for units that are counted rather than measured. */
export const unitLabel = (code: string | null | undefined): string =>
  UNIT_LABELS.get(code ?? '') ?? '';
