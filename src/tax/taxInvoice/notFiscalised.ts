import type { ZraReceipt } from '../../server/services/payloads';

/** Why the tax authority doesn't have a sale, by the receipt that the service gives for it; null when it has. */
export const notFiscalisedText = (receipt: ZraReceipt | null | undefined): string | null =>
  receipt?.fiscalised === false
    ? receipt.message || 'This sale has not been fiscalised with ZRA Smart Invoice.'
    : null;
