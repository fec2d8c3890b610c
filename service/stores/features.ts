/** The rights a store can grant, in the order of the assistants' checklist. */
const FEATURES = [
  ['businessItem.list', 'See the items'],
  ['businessItem.view', 'Open an item'],
  ['businessItem.create', 'Add items'],
  ['businessItem.update', 'Change items'],
  ['businessItem.delete', 'Delete items'],
  ['inventory.view', 'See stock levels'],
  ['inventory.addStock', 'Add stock'],
  ['inventory.removeStock', 'Remove stock'],
  ['inventory.transferStock', 'Transfer stock between stores'],
  ['inventory.receiveTransfer', 'Receive stock from another store'],
  ['storageCenter.list', 'See storage centers'],
  ['storageCenter.create', 'Add storage centers'],
  ['storageCenter.update', 'Change storage centers'],
  ['storageCenter.archive', 'Archive storage centers'],
  ['storageCenter.manageStock', 'Change stock in a storage center'],
  ['storageCenterTransfer.list', 'See moves between storage centers'],
  ['storageCenterTransfer.create', 'Move stock between storage centers'],
  ['sale.list', 'See sales'],
  ['sale.view', 'Open a sale'],
  ['sale.create', 'Make sales'],
  ['salesReturn.list', 'See returns from customers'],
  ['salesReturn.create', 'Take returns from customers'],
  ['customer.list', 'See customers'],
  ['customer.create', 'Add customers'],
  ['customer.update', 'Change customers'],
  ['customer.delete', 'Delete customers'],
  ['customer.recordPayment', 'Record payments from customers'],
  ['shift.list', 'See shifts'],
  ['shift.open', 'Open a shift'],
  ['shift.close', 'Close their own shift'],
  ['shift.payOut', 'Pay cash out of the drawer'],
  ['shift.manage', "Manage everyone's shifts"],
  ['purchase.list', 'See purchases'],
  ['purchase.create', 'Record purchases'],
  ['purchasesReturn.list', 'See returns to suppliers'],
  ['purchasesReturn.create', 'Return goods to suppliers'],
  ['supplier.list', 'See suppliers'],
  ['supplier.create', 'Add suppliers'],
  ['supplier.update', 'Change suppliers'],
  ['expense.list', 'See expenses'],
  ['expense.create', 'Record expenses'],
  ['expense.update', 'Change expenses'],
  ['expense.delete', 'Delete expenses'],
  ['storeAssistant.list', 'See the store assistants'],
  ['aiAssistant.chat', 'Chat with the assistant'],
  ['reports.sales', 'Sales reports'],
  ['reports.purchases', 'Purchase reports'],
  ['reports.expenses', 'Expense reports'],
  ['reports.inventory', 'Stock reports'],
  ['reports.shifts', 'Shift reports'],
  ['reports.taxation', 'Tax reports'],
  ['reports.profit_analysis', 'Profit reports'],
  ['reports.stock_movement', 'Stock movement reports'],
  ['reports.customer_debts', 'Reports of what customers owe'],
  ['reports.customer_sales', 'Reports of sales by customer'],
  ['reports.shift_variance', 'Reports of cash over and short'],
  ['reports.storage_centers', 'Storage center reports'],
  ['storeSection.list', 'See the store sections'],
  ['production.list', 'See what the store makes'],
] as const;

/** A right that isn't listed would shut its screen to the owner too. */
export type Feature = (typeof FEATURES)[number][0];

/**
 * Only the names, in the same order as the pairs above. The type is widened to plain strings so
 * that indexOf accepts whatever name a caller holds; with the literal types it would take nothing
 * but a Feature. The navigation answer filters this list, so it keeps this order too.
 */
export const ALL_FEATURES: readonly string[] = FEATURES.map(([name]) => name);

/** Features travel with an id too: their place in the list. */
export const featureRecord = (name: string) => {
  // The id is the place plus one: businessItem.list stands at place 0 and gets 1, inventory.view
  // at place 5 gets 6. Inserting or moving a row therefore changes the id of each right after it,
  // while adding one at the end leaves the ids before it alone.
  const place = ALL_FEATURES.indexOf(name);
  // An unlisted name has place -1, so it comes back with id 0 and an empty description instead of
  // an error. Ids of listed rights start at 1, which keeps 0 free for that case.
  return { featureId: place + 1, name, description: FEATURES[place]?.[1] ?? '' };
};

/**
 * The default features are plain strings, not Feature, so the compiler accepts a misspelled right
 * here. featureRecord would give such a name id 0 and no description.
 */
interface Role {
  key: string;
  label: string;
  description: string;
  defaultFeatures: string[];
}

/**
 * Keys must stay unique, because roleLabel stops at the first match. The stock keeper may receive
 * a transfer but not start one, and either right is enough for the Stock Transfer screen in the
 * navigation.
 */
export const ROLES: readonly Role[] = [
  {
    key: 'cashier',
    label: 'Cashier',
    description: 'Sells at the till and runs their own shift.',
    defaultFeatures: [
      'businessItem.list',
      'businessItem.view',
      'sale.list',
      'sale.view',
      'sale.create',
      'customer.list',
      'customer.create',
      'shift.list',
      'shift.open',
      'shift.close',
    ],
  },
  {
    key: 'stockKeeper',
    label: 'Stock Keeper',
    description: 'Looks after the items and their stock. Does not sell.',
    defaultFeatures: [
      'businessItem.list',
      'businessItem.view',
      'businessItem.create',
      'businessItem.update',
      'inventory.view',
      'inventory.addStock',
      'inventory.removeStock',
      'inventory.receiveTransfer',
      'storageCenter.list',
      'supplier.list',
      'purchase.list',
    ],
  },
];

/**
 * The match is exact, so 'cashier' gives 'Cashier', while an unknown key, or one in other letter
 * case, gives the general label. Callers always get text to show.
 */
export const roleLabel = (key: string): string =>
  ROLES.find((role) => role.key === key)?.label ?? 'Store Assistant';
