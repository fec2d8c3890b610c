import { type Form, useForm } from '../../ui';
import { emptyStoreForm, type StoreFormValues, storeFormChecks } from './storeFormRules';

export type StoreForm = Form<StoreFormValues>;

export const useStoreForm = (): StoreForm =>
  useForm(emptyStoreForm, storeFormChecks, { stopAtFirst: true });
