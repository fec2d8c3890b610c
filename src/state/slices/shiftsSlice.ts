import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { sameAsTexts } from '../ids';
import type { CurrentShiftAnswer, CurrentShiftCopy, Shift } from '../records/shift';

interface ShiftsState {
  /** The user's own shift in the open store; only ever an open one. */
  currentShift: Shift | null;
  /** Settled by an answer, a saved copy or a screen. */
  currentShiftLoaded: boolean;
  /** Null until the service or a saved copy has said. */
  mustOpenShift: boolean | null;
  currentShiftFromDevice: boolean;
  shifts: Shift[];
  canManage: boolean;
}

const initialState: ShiftsState = {
  currentShift: null,
  currentShiftLoaded: false,
  mustOpenShift: null,
  currentShiftFromDevice: false,
  shifts: [],
  canManage: false,
};

export const shiftsSlice = createSlice({
  name: 'shifts',
  initialState,
  reducers: {
    setCurrentShift(state, { payload }: PayloadAction<Shift | null>) {
      state.currentShift = onlyOpen(payload);
      state.currentShiftLoaded = true;
    },
    currentShiftAnswered(state, { payload }: PayloadAction<CurrentShiftAnswer>) {
      settleCurrentShift(state, payload, false);
    },
    currentShiftFromCopy(state, { payload }: PayloadAction<CurrentShiftCopy>) {
      settleCurrentShift(state, payload, true);
    },
    setShifts(state, { payload }: PayloadAction<{ shifts?: Shift[] | null; canManage?: unknown }>) {
      state.shifts = payload.shifts ?? [];
      state.canManage = payload.canManage === true;
    },
    /** Never makes a shift the current one; it only keeps the current one up to date. */
    upsertShift(state, { payload }: PayloadAction<Shift>) {
      const index = state.shifts.findIndex(({ shiftId }) => sameAsTexts(shiftId, payload.shiftId));
      if (index < 0) state.shifts.unshift(payload);
      else state.shifts[index] = payload;
      if (sameAsTexts(state.currentShift?.shiftId, payload.shiftId)) {
        state.currentShift = onlyOpen(payload);
      }
    },
    resetShiftsSlice: () => initialState,
  },
});

function settleCurrentShift(
  state: ShiftsState,
  { shift, mustOpenShift }: Pick<CurrentShiftCopy, 'shift' | 'mustOpenShift'>,
  fromDevice: boolean,
) {
  state.currentShift = onlyOpen(shift);
  state.mustOpenShift = mustOpenShift;
  state.currentShiftLoaded = true;
  state.currentShiftFromDevice = fromDevice;
}

function onlyOpen(shift: Shift | null): Shift | null {
  return shift?.shiftStatus === 'open' ? shift : null;
}

export const {
  setCurrentShift,
  currentShiftAnswered,
  currentShiftFromCopy,
  setShifts,
  upsertShift,
  resetShiftsSlice,
} = shiftsSlice.actions;
