/*
 * Checks how rights are worked out from the store navigation and the store role. The first test
 * goes through a real store, the others call the plain functions with made-up input.
 */
import { isStoreOwner, itemRights, selectAccessControl } from '../accessRights';
import { setStoreNavigation } from '../slices/storeNavigationSlice';
import { createAppStore } from '../store';

test('feature keys match whole and in any case; without a navigation nothing is granted', () => {
  const store = createAppStore();
  expect(selectAccessControl(store.getState()).canUserDo('sale.create')).toBe(false);
  // Keys are put in lower case but not trimmed: the blank before "expense.list" stays, so asking
  // for it without the blank fails below.
  store.dispatch(setStoreNavigation({ features: ['Sale.Create', ' expense.list'] }));
  const { canUserDo, getAvailableFeatures } = selectAccessControl(store.getState());
  expect(getAvailableFeatures()).toEqual(['sale.create', ' expense.list']);
  expect(
    ['SALE.create', 'sale', 'sale.create ', '', undefined, 'expense.list'].map(canUserDo),
  ).toEqual([true, false, false, false, false, false]);
});

// An empty or missing navigation role leaves it to the store role. One that is given must be
// exactly "owner", and even then a Cashier is no owner.
test.each([
  [null, 'Store Owner', true],
  [null, undefined, false],
  [{ role: '' }, 'Store Owner', true],
  [{ role: 'owner' }, 'Store Owner', true],
  [{ role: 'owner' }, 'Cashier', false],
  [{ role: 'Owner' }, 'Store Owner', false],
])('navigation %j with the store role %s: owner %s', (navigation, role, expected) => {
  expect(isStoreOwner(navigation, { role })).toBe(expected);
});

test('an owner may do everything with items, an assistant what was granted', () => {
  // The check refuses everything, so these rights can come from ownership alone.
  expect(itemRights(true, () => false)).toEqual({
    canCreate: true,
    canUpdate: true,
    canDelete: true,
  });
  expect(itemRights(false, (feature) => feature === 'businessItem.update')).toEqual({
    canCreate: false,
    canUpdate: true,
    canDelete: false,
  });
});
