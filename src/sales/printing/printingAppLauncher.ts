/*
 * Starts the separate printing app with a receipt in its extras, and opens its download when it
 * needs an update. Sale and payment receipts both go through `start`, which checks the app, reads
 * the token and launches. `checkBeforePrinting` is for the caller to ask first: `start` doesn't
 * look at the version, so printing on an old app stays possible. A failed start rejects, and
 * `printErrorText` turns the error into text for the cashier.
 */
import { isSignedBy } from '../../appUpdate/installSource';
import { fetchReleaseManifest } from '../../appUpdate/releaseManifest';
import { openAddress } from '../../platform/links';
import { startOtherApp } from '../../platform/otherApps';
import { packageVersion, signingCertSha256 } from '../../platform/packageSignatureModule';
import { settings } from '../../platform/settings';
import { accessTokenStore } from '../../server/accessTokenStore';
import type { Sale, Store } from '../../state/records';
import { getPaymentMethodLabel } from '../../ui';
import { saleIntentExtras } from './printedSale';
import { printerCheck, printingAppDownload, type ReceiptKind } from './printRules';

const PRINTER_NOT_INSTALLED_MESSAGE =
  'The Pembra Stores printing app is not installed on this phone. Install it, then print again.';
const PRINTER_NOT_TRUSTED_MESSAGE =
  'The printing app on this phone is not the official Pembra Stores one. Uninstall it, then install the official printing app.';
const PRINT_FAILED = 'Could not open the Pembra printing app. Check that it is installed.';
const PRINTING_APP_DOWNLOAD_FAILED = "Couldn't open the printing app download. Try again.";

/**
 * A class of its own lets `printErrorText` tell this failure, whose message is fit for the
 * cashier, from other errors.
 */
export class PrinterAppNotInstalledError extends Error {
  override name = 'PrinterAppNotInstalledError';
  constructor() {
    super(PRINTER_NOT_INSTALLED_MESSAGE);
  }
}

export class PrinterAppNotTrustedError extends Error {
  override name = 'PrinterAppNotTrustedError';
  constructor() {
    super(PRINTER_NOT_TRUSTED_MESSAGE);
  }
}

const { printingAppPackage: packageName, printingAppActivity: className } = settings;

/**
 * A package that yields no signing certificate counts as not installed.
 */
const isPrinterAppInstalled = (): boolean => signingCertSha256(packageName).length > 0;

/** The app gets the user's token, so its signer is checked at every start, before the token is read. */
async function start(extras: Record<string, string>): Promise<void> {
  if (!isPrinterAppInstalled()) throw new PrinterAppNotInstalledError();
  // Comes after the check above, so that a missing app gets the message about installing it.
  if (!isSignedBy(packageName, settings.printingAppCertificates)) {
    throw new PrinterAppNotTrustedError();
  }
  const token = await accessTokenStore.get();
  // `token` comes last, so a key of that name in `extras` can't replace it.
  await startOtherApp({ packageName, className, extra: { ...extras, token } });
}

/** Receipts are printed by an app of their own on the same phone. */
export const printingAppLauncher = {
  isPrinterAppInstalled,

  printReceipt: (
    sale: Sale,
    store: Store,
    options?: { customerOwes?: string | null },
  ): Promise<void> =>
    start({ ...saleIntentExtras(sale, getPaymentMethodLabel(sale.paymentMethod), store, options) }),

  /** `template` lays the receipt out; `payment` is the record it is about. */
  printPaymentReceipt: (template: string, payment: object): Promise<void> =>
    start({ saleData: JSON.stringify(payment), receiptTemplate: template }),

  checkBeforePrinting(receipt: ReceiptKind) {
    const installed = isPrinterAppInstalled();
    // Without an installed app the version isn't read, and the answer is 'not-installed' whatever
    // the receipt.
    return printerCheck(receipt, installed, installed ? packageVersion(packageName) : null);
  },

  /** Null when the download was opened, else what to tell the cashier. */
  async openPrintingAppUpdate(): Promise<string | null> {
    // The manifest must offer at least the version that prints credit receipts: 1.0.0 gives the
    // "not out yet" text, while 1.1.0 with a readable address goes on to open it.
    const found = printingAppDownload(await fetchReleaseManifest(settings.printingAppManifestUrl));
    if ('problem' in found) return found.problem;
    return (await openAddress(found.url)) ? null : PRINTING_APP_DOWNLOAD_FAILED;
  },

  printErrorText: (error: unknown): string =>
    error instanceof PrinterAppNotInstalledError || error instanceof PrinterAppNotTrustedError
      ? error.message
      : PRINT_FAILED,
};
