export type StatusView = 'not-set-up' | 'under-review' | 'rejected' | 'disabled' | 'active';

const VIEWS: Readonly<Record<string, StatusView>> = {
  not_requested: 'not-set-up',
  pending_review: 'under-review',
  rejected: 'rejected',
  disabled: 'disabled',
};

/** What the screen shows for a status; one that this app doesn't know counts as active. */
export const statusView = (status: string | null | undefined): StatusView =>
  VIEWS[status ?? 'not_requested'] ?? 'active';

/** Enough of the number to recognise it by. */
export const maskedTpin = (tpin: string | undefined): string | undefined =>
  tpin && tpin.length >= 3 ? `${tpin.slice(0, 3)}XXXXXXX` : tpin;
