/*
 * Holds the open store's items, the one on screen, the top sellers and the classification options.
 * Plain list handling comes from the shared record list, while updates, stock levels and prices go
 * through one helper that applies the same change to the list and to the open item. That helper
 * tells by identity whether anything changed, so a change function should give back the same list
 * when it did nothing.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { sameLoosely } from '../ids';
import { asStored, recordList, replaceFirst, surfaceFrozen } from '../recordList';
import type { BusinessItem } from '../records/businessItem';
import type { SellingPriceUpdate } from '../records/purchase';
import { fieldSetter } from '../reducers';
import { type CostPriceRow, withCostPrices, withSellingPrices } from '../rules/prices';
import { type StockLevelRow, withStockLevels } from '../rules/stockLevels';

const list = recordList({
  list: 'businessItems',
  active: 'activeBusinessItem',
  idOf: (item: BusinessItem) => item.businessItemId,
});

interface BusinessItemsState {
  businessItems: BusinessItem[];
  /** In the service's order. */
  topSellingBusinessItems: BusinessItem[];
  activeBusinessItem: BusinessItem | null;
  /** The store's classification options, as the service lists them. */
  unspscs: unknown[];
}

const initialState: BusinessItemsState = {
  ...list.initialState,
  topSellingBusinessItems: [],
  unspscs: [],
};
const set = fieldSetter<BusinessItemsState>();

export const businessItemsSlice = createSlice({
  name: 'businessItems',
  initialState,
  reducers: {
    setBusinessItems: list.setWhole,
    addBusinessItem: list.addFirst,
    // Replaces the whole record rather than merging, so the payload must be complete. An item that
    // isn't listed isn't added.
    updateBusinessItem: (state, { payload }: PayloadAction<BusinessItem>) =>
      changeItems(state, (items) =>
        replaceFirst(items, payload, ({ businessItemId }) =>
          sameLoosely(businessItemId, payload.businessItemId),
        ),
      ),
    deleteBusinessItem: list.remove,
    setActiveBusinessItem: list.setActive,
    setTopSellingBusinessItems: set('topSellingBusinessItems'),
    setUnspscs: set('unspscs'),
    setStockLevels: (state, { payload }: PayloadAction<StockLevelRow[]>) =>
      changeItems(state, (items) => withStockLevels(items, payload)),
    // The top sellers don't take part in this, unlike with selling prices.
    setCostPrices: (state, { payload }: PayloadAction<CostPriceRow[]>) =>
      changeItems(state, (items) => withCostPrices(items, payload)),
    setSellingPrices(state, { payload }: PayloadAction<SellingPriceUpdate[]>) {
      // Needed because the price rule builds new lists even for no rows, which would count as a
      // change.
      if (payload.length === 0) return state;
      // Read apart from the helper below, which leaves the top sellers alone; a selling price has
      // to reach them too.
      const topSellers = asStored(state).topSellingBusinessItems;
      return surfaceFrozen({
        ...changeItems(state, (items) => withSellingPrices(items, payload)),
        topSellingBusinessItems: withSellingPrices(topSellers, payload),
      });
    },
    resetBusinessItemsSlice: () => initialState,
  },
});

/** Changes the listed items and the one on screen alike. The top sellers keep their figures. */
function changeItems(
  state: BusinessItemsState,
  change: (items: BusinessItem[]) => BusinessItem[],
): BusinessItemsState {
  const before = asStored(state);
  const businessItems = change(before.businessItems);
  // The open item goes through as a list of one, so the same function serves both. With none open,
  // the empty list falls back to null.
  const [activeBusinessItem = null] = before.activeBusinessItem
    ? change([before.activeBusinessItem])
    : [];
  // Stock levels that are all as before give back the same list and the same open item, so the
  // stored state is returned and nothing redraws. If only the open item differs, that is enough
  // for a new state.
  const changed =
    businessItems !== before.businessItems || activeBusinessItem !== before.activeBusinessItem;
  return changed ? surfaceFrozen({ ...before, businessItems, activeBusinessItem }) : before;
}

/**
 * The inventory slice listens for the delete action from here, so importing that slice in this one
 * would make a circle.
 */
export const {
  setBusinessItems,
  addBusinessItem,
  updateBusinessItem,
  deleteBusinessItem,
  setActiveBusinessItem,
  setTopSellingBusinessItems,
  setUnspscs,
  setStockLevels,
  setCostPrices,
  setSellingPrices,
  resetBusinessItemsSlice,
} = businessItemsSlice.actions;
