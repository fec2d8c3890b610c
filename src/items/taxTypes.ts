import type { TaxProfile } from '../state/records';

export interface TaxType {
  code: string;
  label: string;
  /** A fraction: 0.16 is 16 %. */
  rate: number;
}

export const TAX_TYPES: readonly TaxType[] = [
  { code: 'A', label: 'Standard Rated (16% VAT)', rate: 0.16 },
  { code: 'B', label: 'MTV (16%)', rate: 0.16 },
  { code: 'C1', label: 'Exports (0%)', rate: 0 },
  { code: 'C2', label: 'Zero-rating LPO (0%)', rate: 0 },
  { code: 'C3', label: 'Zero-rated (0%)', rate: 0 },
  { code: 'D', label: 'Exempt (0%)', rate: 0 },
  { code: 'E', label: 'Disbursement', rate: 0 },
  { code: 'RVAT', label: 'Reverse VAT (16%)', rate: 0.16 },
  { code: 'IPL1', label: 'Insurance Premium (5%)', rate: 0.05 },
  { code: 'IPL2', label: 'Re-Insurance', rate: 0 },
  { code: 'TL', label: 'Tourism Levy (1.5%)', rate: 0.015 },
  { code: 'F', label: 'Service Charge (10%)', rate: 0.1 },
  { code: 'TOT', label: 'Turnover Tax (0%)', rate: 0 },
  { code: 'ECM', label: 'Excise on Communication (5%)', rate: 0.05 },
  { code: 'EXEEG', label: 'Excise on Electricity (3%)', rate: 0.03 },
];

export const DEFAULT_TAX_CODE = 'A';

type TaxCode = string | null | undefined;

const typeOf = (code: TaxCode) => TAX_TYPES.find((type) => type.code === code);

export const getTaxRate = (code: TaxCode): number => typeOf(code)?.rate ?? 0;

export const getTaxLabel = (code: TaxCode): string => typeOf(code)?.label ?? '';

/** What a store may tax its items with. An item keeps the code it has, allowed or not. */
export function getAllowedTaxTypes(
  profile: Partial<TaxProfile> | null | undefined,
  currentCode?: TaxCode,
): TaxType[] {
  if (!profile) return [...TAX_TYPES];
  const allowed = profile.allowedTaxCodes ?? [];
  return TAX_TYPES.filter(({ code }) => allowed.includes(code) || code === currentCode);
}

export const getDefaultTaxCode = (
  profile: { defaultTaxCode?: string | null } | null | undefined,
): string => profile?.defaultTaxCode ?? DEFAULT_TAX_CODE;
