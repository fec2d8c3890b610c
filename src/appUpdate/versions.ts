/** The numbers of a version such as "1.4.2" or "v1.4"; null for anything else. */
export function parseVersion(value: unknown): number[] | null {
  if (typeof value !== 'string') return null;
  const version = displayVersion(value);
  return /^\d+(\.\d+){0,3}$/.test(version) ? version.split('.').map(Number) : null;
}

/** -1 when the first is older, 1 when it is newer, null when either is no version. */
export function compareVersions(first: unknown, second: unknown): -1 | 0 | 1 | null {
  const a = parseVersion(first);
  const b = parseVersion(second);
  if (!a || !b) return null;
  for (let i = 0; i < Math.max(a.length, b.length); i++) {
    const difference = (a[i] ?? 0) - (b[i] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

export const displayVersion = (version: string): string => version.trim().replace(/^v/, '');
