export const DELIVERY_PENDING = 'pending';
const DELIVERY_PART_RECEIVED = 'part_received';
export const DELIVERY_RECEIVED = 'delivered';

type Status = string | null | undefined;

const LABELS: Partial<Record<string, string>> = {
  [DELIVERY_PENDING]: 'Pending',
  [DELIVERY_PART_RECEIVED]: 'Part received',
  [DELIVERY_RECEIVED]: 'Received',
};

/** A status that this app doesn't know is its own label. */
export const statusLabel = (status: Status): string => LABELS[status ?? ''] ?? status ?? '';

export function statusTone(status: Status): 'warning' | 'info' | 'success' {
  if (status === DELIVERY_PENDING) return 'warning';
  return status === DELIVERY_PART_RECEIVED ? 'info' : 'success';
}

/** Whether goods are still to come. */
export const isWaiting = (status: Status): boolean =>
  status === DELIVERY_PENDING || status === DELIVERY_PART_RECEIVED;

/** The chips over the list of purchases. */
export const STATUS_FILTERS = [
  { value: 'all', label: 'All' },
  { value: DELIVERY_PENDING, label: 'Pending' },
  { value: DELIVERY_PART_RECEIVED, label: 'Part received' },
  { value: DELIVERY_RECEIVED, label: 'Received' },
] as const;

export type StatusFilter = (typeof STATUS_FILTERS)[number]['value'];

/** A purchase that has come in part is still pending too. */
export const matchesStatusFilter = (status: Status, filter: StatusFilter): boolean =>
  filter === 'all' || (filter === DELIVERY_PENDING ? isWaiting(status) : status === filter);
