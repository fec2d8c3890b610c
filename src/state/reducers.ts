import type { PayloadAction } from '@reduxjs/toolkit';
import { without } from './recordList';

/* Reducers that many slices share. Each slice gives them its own action names. */

/** Makes those that put what they are given into a field: `setRows: set('rows')`. */
export const fieldSetter =
  <State extends object>() =>
  <Field extends keyof State>(field: Field) =>
  (state: State, { payload }: PayloadAction<State[Field]>): void => {
    state[field] = payload;
  };

/** For the lines of what is being made: takes out the one with the given line's id. */
export const removeLine =
  <ListKey extends string, IdKey extends string>(list: ListKey, id: IdKey) =>
  (
    state: { [K in ListKey]: { [K in IdKey]: number }[] },
    { payload }: PayloadAction<{ [K in IdKey]: number }>,
  ): void => {
    state[list] = without(state[list], (line) => line[id] === payload[id]);
  };
