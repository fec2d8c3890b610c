import { defaultOrigin } from './defaultOrigin';

/**
 * Everything a build can set, each with a harmless default. The build tool writes the
 * `EXPO_PUBLIC_…` values in at build time, so each must be named in full here.
 */
export const settings = {
  /** Never empty: every address begins with an empty text, so foreign requests would count as the service's. */
  apiOrigin: process.env.EXPO_PUBLIC_API_ORIGIN || defaultOrigin(),
  appManifestUrl:
    process.env.EXPO_PUBLIC_APP_MANIFEST_URL ||
    'https://releases.pembra.invalid/builds/mobile/latest.json',
  printingAppManifestUrl:
    process.env.EXPO_PUBLIC_PRINTING_APP_MANIFEST_URL ||
    'https://releases.pembra.invalid/builds/mobile-printing/latest.json',
  storeListingUrl:
    process.env.EXPO_PUBLIC_STORE_LISTING_URL || 'https://apps.pembra.invalid/details',
  webSiteOrigin: process.env.EXPO_PUBLIC_WEB_SITE_ORIGIN || 'https://www.pembra.invalid',
  /** Without one there are no pages to open. */
  hasWebSite: Boolean(process.env.EXPO_PUBLIC_WEB_SITE_ORIGIN),
  /** The tax authority's self-service portal, where a business asks for smart invoices. */
  taxPortalUrl: process.env.EXPO_PUBLIC_TAX_PORTAL_URL || 'https://portal.tax.invalid',
  taxWebSiteUrl: process.env.EXPO_PUBLIC_TAX_WEB_SITE_URL || 'https://www.tax.invalid',
  appPackage: 'var.uzozivozuzuv.ev',
  storeInstallerPackage: 'com.android.vending',
  printingAppPackage: 'doz.orazuruzovir.uzuzaze',
  printingAppActivity: 'doz.orazuruzovir.uzuzaze.MainActivity',
  /** SHA-256 digests of the certificates that sign the web site's build of this app. */
  websiteCertificates: digests(process.env.EXPO_PUBLIC_WEBSITE_CERTIFICATES),
  /** SHA-256 digests of the certificates that sign the printing app. */
  printingAppCertificates: digests(process.env.EXPO_PUBLIC_PRINTING_APP_CERTIFICATES),
};

function digests(commaSeparated: string | undefined): string[] {
  return (commaSeparated ?? '')
    .split(',')
    .map((digest) => digest.trim())
    .filter(Boolean);
}
