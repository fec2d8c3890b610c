import { checkPlayUpdate, versionName } from '../platform/appUpdateModule';
import { configuredVersion } from '../platform/appVersion';
import { openAddress } from '../platform/links';
import { settings } from '../platform/settings';
import type { UpdateDecision, UpdateTarget } from '../state/records/updateDecision';
import { answerFromCheck } from './decideUpdate';
import { installSource } from './installSource';
import { fetchReleaseManifest } from './releaseManifest';

export const installedVersion = (): string | null => versionName() ?? configuredVersion();

/** Null when the check gave no answer. */
export async function checkForUpdate(): Promise<UpdateDecision | null> {
  const source = installSource();
  if (!source) return null;
  const [manifest, storeAnswer] = await Promise.all([
    fetchReleaseManifest(settings.appManifestUrl),
    source === 'play' ? checkPlayUpdate() : null,
  ]);
  return answerFromCheck(installedVersion(), source, manifest, storeAnswer);
}

/** The store's own app first, its web page where that app is missing. */
const addressesOf = (target: UpdateTarget): string[] =>
  target.type === 'apk'
    ? [target.url]
    : [
        `market://details?id=${settings.appPackage}`,
        `${settings.storeListingUrl}?id=${settings.appPackage}`,
      ];

/** False when nothing on the phone opens the update. */
export async function openUpdate(target: UpdateTarget): Promise<boolean> {
  for (const address of addressesOf(target)) {
    if (await openAddress(address)) return true;
  }
  return false;
}
