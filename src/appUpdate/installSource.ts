import { installerPackageName, isAvailable } from '../platform/appUpdateModule';
import { signingCertSha256 } from '../platform/packageSignatureModule';
import { settings } from '../platform/settings';

/** Installed from the store, or as the package offered on the web site. */
export type InstallSource = 'play' | 'website';

const plainDigest = (digest: string) => digest.replaceAll(':', '').toLowerCase();

const allAmong = (digests: string[], expected: string[]) => {
  const known = new Set(expected.map(plainDigest));
  return digests.every((digest) => known.has(digest));
};

/** Whether an installed package is signed, and by none but the expected certificates. */
export function isSignedBy(packageName: string, expected: string[]): boolean {
  const digests = signingCertSha256(packageName);
  return digests.length > 0 && allAmong(digests, expected);
}

export function resolveInstallSource(
  installer: string | null,
  ownDigests: string[],
  websiteCertificates = settings.websiteCertificates,
): InstallSource {
  if (installer === settings.storeInstallerPackage) return 'play';
  return allAmong(ownDigests.map(plainDigest), websiteCertificates) ? 'website' : 'play';
}

/** Null when this build can't tell. */
export const installSource = (): InstallSource | null =>
  isAvailable()
    ? resolveInstallSource(installerPackageName(), signingCertSha256(settings.appPackage))
    : null;
