import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { MeasurementUnit } from '../records/zra';

interface ZraReference {
  measurementUnits: MeasurementUnit[];
  /** As the tax authority lists them. */
  taxTypes: unknown[];
}

const initialState: ZraReference & { loaded: boolean } = {
  measurementUnits: [],
  taxTypes: [],
  loaded: false,
};

/** Tax reference data, the same for every store. */
export const zraReferenceSlice = createSlice({
  name: 'zraReference',
  initialState,
  reducers: {
    setZraReferenceData: (_state, { payload }: PayloadAction<ZraReference>) => ({
      measurementUnits: payload.measurementUnits,
      taxTypes: payload.taxTypes,
      loaded: true,
    }),
    resetZraReference: () => initialState,
  },
});

export const { setZraReferenceData, resetZraReference } = zraReferenceSlice.actions;
