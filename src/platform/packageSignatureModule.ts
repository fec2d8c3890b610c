import { callNative } from './nativeModule';

interface PackageVersion {
  versionCode: number | null;
  versionName: string | null;
}

interface PackageSignatureModule {
  signingCertSha256(packageName: string): string[];
  packageVersion?(packageName: string): { versionCode?: unknown; versionName?: unknown } | null;
}

const MODULE = 'PackageSignature';

/** Digests of the certificates that sign an installed package; empty when it isn't installed. */
export const signingCertSha256 = (packageName: string): string[] =>
  callNative<PackageSignatureModule, string[]>(MODULE, (m) => m.signingCertSha256(packageName), []);

export function packageVersion(packageName: string): PackageVersion | null {
  const found = callNative<
    PackageSignatureModule,
    { versionCode?: unknown; versionName?: unknown } | null
  >(MODULE, (m) => m.packageVersion?.(packageName), null);
  if (!found) return null;
  const { versionCode, versionName } = found;
  return {
    versionCode:
      typeof versionCode === 'number' && Number.isFinite(versionCode) ? versionCode : null,
    versionName: typeof versionName === 'string' ? versionName : null,
  };
}
