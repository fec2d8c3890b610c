/*
 * Maps the service's keys, statuses and event names to icons, labels and colours. Values without
 * an entry get a plain fallback, so something new on the service still shows.
 */
import type { IconName } from '../../ui';

const ICONS: Readonly<Record<string, IconName>> = {
  zra: 'shield-check-outline',
  odoo: 'server-network',
  managerio: 'file-document-outline',
};

/**
 * Looks at own entries alone: a key such as "constructor" would otherwise find something inherited
 * from Object.
 */
export const integrationIcon = (key: string): IconName =>
  (Object.hasOwn(ICONS, key) && ICONS[key]) || 'power-plug';

const LOOKS = {
  active: { icon: 'check-circle-outline', label: 'Connected', variant: 'success' },
  pending_review: { icon: 'clock-outline', label: 'Under review', variant: 'pending' },
  rejected: { icon: 'close-circle-outline', label: 'Rejected', variant: 'danger' },
  disabled: { icon: 'circle-outline', label: 'Disabled', variant: 'neutral' },
} as const;

const NOT_CONNECTED = { icon: 'link-off', label: 'Not connected', variant: 'neutral' } as const;

/**
 * Null and an unknown status both read "Not connected".
 */
export const integrationStatusLook = (status: string | null) =>
  status !== null && Object.hasOwn(LOOKS, status)
    ? LOOKS[status as keyof typeof LOOKS]
    : NOT_CONNECTED;

/** "sales_return.created" as people read it. */
export function eventText(event: string): string {
  // "sales_return.created" becomes "sales return created", then "Sales return created".
  const text = event.replace(/[._]/g, ' ').trim();
  return text.charAt(0).toUpperCase() + text.slice(1);
}
