export interface StockMovementType {
  code: string;
  direction: 'IN' | 'OUT';
  label: string;
}

const movements = (direction: StockMovementType['direction'], labels: Record<string, string>) =>
  Object.entries(labels).map(([code, label]): [string, StockMovementType] => [
    code,
    { code, direction, label },
  ]);

/** Where stock came from or went to. The service reads the direction off the code alone. */
export const STOCK_MOVEMENT_TYPES: ReadonlyMap<string, StockMovementType> = new Map([
  ...movements('IN', {
    '01': 'Import',
    '02': 'Purchase',
    '03': 'Return (from customer)',
    '04': 'Stock Movement (transfer in)',
    '05': 'Processing (in)',
    '06': 'Adjustment (in)',
    '07': 'Storage move (in)',
    '08': 'Made',
  }),
  ...movements('OUT', {
    '11': 'Sale',
    '12': 'Return (to supplier)',
    '13': 'Stock Movement (transfer out)',
    '14': 'Processing (out)',
    '15': 'Discarding',
    '16': 'Adjustment (out)',
    '17': 'Storage move (out)',
    '18': 'Used in production',
  }),
]);

/** What people may choose themselves. All other movements belong to sales, purchases and the like. */
export const MANUAL_ADD_STOCK_CODES = ['01', '06'];
export const MANUAL_REMOVE_STOCK_CODES = ['14', '15', '16'];

/** "06 — Adjustment (in)". */
export const movementText = (code: string | null | undefined): string =>
  `${code ?? ''} — ${STOCK_MOVEMENT_TYPES.get(String(code ?? ''))?.label ?? 'Unknown'}`;

export const dropdownOptionsFor = (codes: readonly string[]): { label: string; value: string }[] =>
  codes.map((code) => ({ label: movementText(code), value: code }));

export const STOCK_COMMENT_MAX = 255;
export const STOCK_COMMENT_LABEL = 'Comment (optional)';
export const STOCK_COMMENT_HINT = 'Add more detail in your own words.';

/** Nothing rather than an empty text, so that the request carries no comment at all. */
export const stockCommentForApi = (typed: string | null | undefined): string | undefined =>
  typed?.trim().slice(0, STOCK_COMMENT_MAX) || undefined;

/** "12/255". */
export const stockCommentCount = (typed: string | null | undefined): string =>
  `${typed?.length ?? 0}/${STOCK_COMMENT_MAX}`;
