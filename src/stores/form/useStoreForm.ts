import type { Store } from '../../state/records';
import { type Form, useForm } from '../../ui';
import {
  emptyStoreForm,
  type StoreFormValues,
  storeFormChecks,
  storeFormFrom,
} from './storeFormRules';

export type StoreForm = Form<StoreFormValues>;

export const useStoreForm = (store?: Store | null): StoreForm =>
  useForm(store ? storeFormFrom(store) : emptyStoreForm, storeFormChecks, { stopAtFirst: true });
