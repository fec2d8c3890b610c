/*
 * Holds the open store's stock rows, the row on screen and the stock totals. The list and the open
 * row are separate fields, so an action that should reach both has to change both. Larger changes
 * are built from the stored state and returned as a new state, while the small setters write a
 * single field. Deleting an item in the items slice also takes its row out of here.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { idAsNumber, sameAsNumbers } from '../ids';
import { asStored, surfaceFrozen, without } from '../recordList';
import type { BusinessItemInventory, StockTotals } from '../records/businessItemInventory';
import { fieldSetter } from '../reducers';
import { refreshedRow } from '../rules/stockLevels';
import { deleteBusinessItem } from './businessItemsSlice';

interface BusinessItemsInventoryState {
  businessItemsInventory: BusinessItemInventory[];
  activeBusinessItemInventory: BusinessItemInventory | null;
  stockTotals: StockTotals | null;
}

const initialState: BusinessItemsInventoryState = {
  businessItemsInventory: [],
  activeBusinessItemInventory: null,
  stockTotals: null,
};
const set = fieldSetter<BusinessItemsInventoryState>();

/** The open store's stock rows. */
export const businessItemsInventorySlice = createSlice({
  name: 'businessItemsInventory',
  initialState,
  reducers: {
    setBusinessItemsInventory(state, { payload }: PayloadAction<BusinessItemInventory[]>) {
      const before = asStored(state);
      // Compares the lists by identity, not by content: setting the very list that is already held
      // changes nothing.
      if (payload === before.businessItemsInventory) return before;
      return surfaceFrozen({ ...before, businessItemsInventory: payload });
    },
    setStockTotals: set('stockTotals'),
    setActiveBusinessItemInventory: set('activeBusinessItemInventory'),
    // Changes only the row on screen; the list needs its own action. With no row open it stays
    // null.
    refreshActiveBusinessItemInventory(state, { payload }: PayloadAction<BusinessItemInventory[]>) {
      state.activeBusinessItemInventory = refreshedRow(
        asStored(state).activeBusinessItemInventory,
        payload,
      );
    },
    /** Takes over what is given of some rows, in the list and on screen. */
    changeStockRows(state, { payload }: PayloadAction<BusinessItemInventory[]>) {
      const before = asStored(state);
      // Keyed by id, so each listed row finds its change without a search through the payload. For
      // duplicates the last one counts.
      const changes = new Map(payload.map((row) => [idAsNumber(row.businessItemId), row]));
      const change = (row: BusinessItemInventory) => {
        const found = changes.get(idAsNumber(row.businessItemId));
        // Given members win and the rest stay: a row with level 5 and a name, changed by one with
        // level 3 alone, has level 3 and the same name. The row keeps its own id as it was
        // written, whichever form the change used.
        return found ? { ...row, ...found, businessItemId: row.businessItemId } : row;
      };
      const active = before.activeBusinessItemInventory;
      return surfaceFrozen({
        ...before,
        businessItemsInventory: before.businessItemsInventory.map(change),
        activeBusinessItemInventory: active && change(active),
      });
    },
    // The list and the totals stay, since only the open row is closed.
    resetActiveBusinessItemInventory(state) {
      state.activeBusinessItemInventory = null;
    },
    resetBusinessItemsInventorySlice: () => initialState,
  },
  extraReducers: (builder) =>
    builder.addCase(deleteBusinessItem, (state, { payload }) => {
      const before = asStored(state);
      // Only the list is filtered; the open row and the totals are carried over as they were.
      const businessItemsInventory = without(before.businessItemsInventory, (row) =>
        sameAsNumbers(row.businessItemId, payload.businessItemId),
      );
      return surfaceFrozen({ ...before, businessItemsInventory });
    }),
});

export const {
  setBusinessItemsInventory,
  setStockTotals,
  setActiveBusinessItemInventory,
  changeStockRows,
  refreshActiveBusinessItemInventory,
  resetActiveBusinessItemInventory,
  resetBusinessItemsInventorySlice,
} = businessItemsInventorySlice.actions;
