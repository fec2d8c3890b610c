/*
 * Ties the store form to its checks, stopping at the first that fails; without an argument it
 * starts blank.
 */
import { type Form, useForm } from '../../ui';
import { emptyStoreForm, type StoreFormValues, storeFormChecks } from './storeFormRules';

export type StoreForm = Form<StoreFormValues>;

export const useStoreForm = (initial = emptyStoreForm): StoreForm =>
  useForm(initial, storeFormChecks, { stopAtFirst: true });
