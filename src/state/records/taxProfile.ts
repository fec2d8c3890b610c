/** What a store is registered for with the tax authority. */
export interface TaxProfile {
  /** "vat" or "turnover". */
  registration: string;
  tourismLevy: boolean;
  insuranceLevy: boolean;
  excise: boolean;
  /** Codes that the store's items may use. */
  allowedTaxCodes: string[];
  defaultTaxCode: string;
  warning?: string | null;
}
