/*
 * Turns what one check learned into a decision: no update, an optional one or a forced one.
 * answerFromCheck first sets a check without an answer (null) apart from one that found nothing,
 * then hands over to decideUpdate. shouldShowPopup and shouldRecheck weigh that decision and the
 * stored times. No state is kept here, so callers pass in the clock and the times.
 */
import type { StoreUpdateAnswer } from '../platform/appUpdateModule';
import { NO_UPDATE, type UpdateDecision, type UpdateTarget } from '../state/records/updateDecision';
import { msLeft } from '../state/waits';
import type { InstallSource } from './installSource';
import { downloadAddress, type ReleaseManifest } from './releaseManifest';
import { SNOOZE_MS } from './snooze';
import { compareVersions, displayVersion, parseVersion } from './versions';

export const RECHECK_MS = 3 * 60 * 60_000;

export function decideUpdate(
  installed: string | null,
  source: InstallSource,
  manifest: ReleaseManifest | null,
  storeAnswer: StoreUpdateAnswer | null,
): UpdateDecision {
  if (!parseVersion(installed)) return NO_UPDATE;
  // A missing or unreadable min_version compares as null, not -1, and so forces nobody.
  const unsupported = compareVersions(installed, manifest?.min_version) === -1;
  const update = (latestVersion: string | null, target: UpdateTarget): UpdateDecision => ({
    kind: unsupported ? 'forced' : 'optional',
    latestVersion,
    target,
  });

  if (source === 'play') {
    return storeAnswer?.available === true ? update(null, { type: 'play' }) : NO_UPDATE;
  }
  const version = manifest?.version;
  const url = downloadAddress(manifest);
  if (typeof version !== 'string' || url === null) return NO_UPDATE;
  // Equal counts as up to date: 1.4 against 1.4.0 gives 0, because missing parts are read as 0.
  if (compareVersions(installed, version) !== -1) return NO_UPDATE;
  return update(displayVersion(version), { type: 'apk', url });
}

/** Null when the check gave no answer; the last decision then stands. */
export function answerFromCheck(
  installed: string | null,
  source: InstallSource,
  manifest: ReleaseManifest | null,
  storeAnswer: StoreUpdateAnswer | null,
): UpdateDecision | null {
  if (!manifest || (source === 'play' && !storeAnswer)) return null;
  return decideUpdate(installed, source, manifest, storeAnswer);
}

export function shouldShowPopup(
  { kind }: UpdateDecision,
  snoozedUntil: number | null,
  now: number,
): boolean {
  if (kind !== 'optional') return kind === 'forced';
  // The stored time is the end of the snooze, while msLeft takes a start and a length, so the
  // length is taken off again.
  return snoozedUntil === null || msLeft(snoozedUntil - SNOOZE_MS, SNOOZE_MS, now) === 0;
}

export const shouldRecheck = (lastAnsweredAt: number | null, now: number): boolean =>
  lastAnsweredAt === null || msLeft(lastAnsweredAt, RECHECK_MS, now) === 0;
