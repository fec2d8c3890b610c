export type AccountingSync = 'all' | 'synced' | 'not_synced';

export const ACCOUNTING_SYNC_FILTER_LABEL = 'Items';

export const ACCOUNTING_SYNC_FILTERS: readonly { value: AccountingSync; label: string }[] = [
  { value: 'all', label: 'All items' },
  { value: 'synced', label: 'Synced to accounting' },
  { value: 'not_synced', label: 'Not synced' },
];

/** Limits a report to the items that go to the accounting package, or to the others. */
export const withAccountingSync = <Body extends object>(
  body: Body,
  accountingSync: AccountingSync,
  filterShown: boolean,
) => (filterShown && accountingSync !== 'all' ? { ...body, accountingSync } : body);
