import { downloadAddress, type ReleaseManifest } from '../../appUpdate/releaseManifest';
import { compareVersions } from '../../appUpdate/versions';
import type { packageVersion } from '../../platform/packageSignatureModule';
import { finiteNumber, toHundredths } from '../../state/money';
import type { Sale } from '../../state/records';

/** What is printed: a sale, a sale that isn't paid in full, or a payment of what a customer owes. */
export type ReceiptKind = 'sale' | 'credit-sale' | 'payment';

type PrintDecision = 'not-installed' | 'print' | 'ask-update';

export type PrinterUpdateChoice = 'update' | 'print-anyway' | 'share';

/** The first printing app that knows what customers owe. */
const CREDIT_RECEIPTS_VERSION_CODE = 4;
const CREDIT_RECEIPTS_VERSION_NAME = '1.1.0';

const PRINTING_APP_DOWNLOAD_UNREADABLE =
  "Couldn't reach the printing app download. Check the network, then try again.";
const PRINTING_APP_NOT_OUT_YET = 'The new Pembra printing app is not out yet. Try again later.';

export function receiptKindForSale({
  saleItems,
  amountPaid,
}: Partial<Pick<Sale, 'saleItems' | 'amountPaid'>>): ReceiptKind {
  const cents = (amount: typeof amountPaid) => toHundredths(finiteNumber(amount));
  const total = (saleItems ?? []).reduce((sum, line) => sum + cents(line.itemTotal), 0);
  return total > 0 && cents(amountPaid) < total ? 'credit-sale' : 'sale';
}

type InstalledVersion = ReturnType<typeof packageVersion>;

/** Null when the version can't be judged. */
export function takesCreditReceipts(version: InstalledVersion): boolean | null {
  if (version?.versionCode != null) return version.versionCode >= CREDIT_RECEIPTS_VERSION_CODE;
  const order = compareVersions(version?.versionName, CREDIT_RECEIPTS_VERSION_NAME);
  return order === null ? null : order >= 0;
}

export function printerCheck(
  receipt: ReceiptKind,
  installed: boolean,
  version: InstalledVersion,
): PrintDecision {
  if (!installed) return 'not-installed';
  return receipt === 'sale' || takesCreditReceipts(version) ? 'print' : 'ask-update';
}

/** What a cashier can do about a printing app that is too old for the receipt. */
export function printerUpdateChoices(
  receipt: ReceiptKind,
  { canShare }: { canShare: boolean },
): PrinterUpdateChoice[] {
  if (receipt === 'sale') return [];
  return [
    'update',
    ...(receipt === 'credit-sale' ? (['print-anyway'] as const) : []),
    ...(canShare ? (['share'] as const) : []),
  ];
}

/** Where the printing app can be fetched, or why it can't be. */
export function printingAppDownload(
  manifest: ReleaseManifest | null,
): { url: string } | { problem: string } {
  const url = downloadAddress(manifest);
  const order = compareVersions(manifest?.version, CREDIT_RECEIPTS_VERSION_NAME);
  if (url === null || order === null) return { problem: PRINTING_APP_DOWNLOAD_UNREADABLE };
  return order < 0 ? { problem: PRINTING_APP_NOT_OUT_YET } : { url };
}
