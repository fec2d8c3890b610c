import { withinLimit } from '../server/withinLimit';

/** What a release host tells about an app. Nothing in it is taken for granted. */
export interface ReleaseManifest {
  version?: unknown;
  min_version?: unknown;
  files?: { android_apk?: { url?: unknown } };
}

const TIMEOUT_MS = 10_000;

export async function fetchReleaseManifest(address: string): Promise<ReleaseManifest | null> {
  try {
    return await withinLimit(TIMEOUT_MS, async ({ signal }) => {
      const headers = { Accept: 'application/json', 'Cache-Control': 'no-cache' };
      const answer = await fetch(address, { headers, signal });
      const body: unknown = answer.ok ? await answer.json() : null;
      return typeof body === 'object' ? body : null;
    });
  } catch {
    return null;
  }
}

/** The address of the newest package, when it may be opened: only over a secure connection. */
export function downloadAddress(manifest: ReleaseManifest | null): string | null {
  const url = manifest?.files?.android_apk?.url;
  return typeof url === 'string' && url.startsWith('https://') ? url : null;
}
