/** Where "Update" leads: the store's page of this app, or a downloadable package. */
export type UpdateTarget = { type: 'play' } | { type: 'apk'; url: string };

export interface AvailableUpdate {
  kind: 'optional' | 'forced';
  /** Null when the store offers the update: it doesn't say which version. */
  latestVersion: string | null;
  target: UpdateTarget;
}

export type UpdateDecision = { kind: 'none' } | AvailableUpdate;

export const NO_UPDATE: UpdateDecision = { kind: 'none' };
