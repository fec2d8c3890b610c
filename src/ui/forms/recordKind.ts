import type { UnknownAction } from '@reduxjs/toolkit';
import type { ComponentProps } from 'react';
import type { ApiEnvelope } from '../../server/envelope';
import type { RecordId } from '../../state/ids';
import type { RootState } from '../../state/store';
import type { Outcomes } from '../feedback/sendingOutcomes';
import type { TextField } from './TextField';
import type { FieldCheck } from './useForm';

export type Texts<Values> = Record<keyof Values, string>;

/** The service answers with the stored record under its noun: `data.customer`. */
type Answer<Noun extends string, Item> = Promise<ApiEnvelope<Partial<Record<Noun, Item>>>>;

type FieldInput = Omit<ComponentProps<typeof TextField>, 'value' | 'onChangeText' | 'error'> & {
  /** Shows the store's currency in front. */
  money?: boolean;
};

/** All that the form of one kind of record has to know. */
export interface RecordKind<Noun extends string, Item, Values extends Texts<Values>> {
  /** "customer": the form's texts are made from it. */
  noun: Noun;
  idOf: (record: Item) => RecordId;
  /** The texts of the form; a new record's for null. */
  valuesOf: (record: Item | null) => Values;
  /** In their order on the form. */
  fields: Record<keyof Values, FieldInput>;
  checks: readonly FieldCheck<Values>[];
  /** The field that is marked as soon as the form opens, where what is stored won't do. */
  checkedAtOnce?: keyof Values;
  typingClears?: boolean;
  /** What makes two new records the same: while one is on its way, no second one is sent. */
  sameness: (values: Values) => string;
  add: (storeId: RecordId, values: Values) => Answer<Noun, Item>;
  update: (storeId: RecordId, values: Values, id: RecordId) => Answer<Noun, Item>;
  /** Takes the stored record into the state. */
  saved: (record: Item) => UnknownAction;
  /** The loader that reads them all, and where it puts them. */
  list: 'loadCustomers' | 'loadExpenses' | 'loadSuppliers';
  listed: (state: RootState) => readonly Item[];
  /** The one that a screen shows: it follows the list, and may have been read by itself since. */
  active: (state: RootState) => Item | null;
  /** Tells refusals in a way of its own. */
  refused?: Outcomes<ApiEnvelope>['refused'];
}

/** By this name a record is held while it is on its way; a new one by what makes it the same as another. */
export const recordThing = (
  noun: string,
  storeId: RecordId | undefined,
  id: RecordId | null,
  sameness = '',
): string => `${noun}:${storeId}:${id ?? `new ${sameness.trim().toLowerCase()}`}`;
