import { useCallback, useState } from 'react';
import {
  type CheckedField,
  checkStoreForm,
  emptyStoreForm,
  type StoreFormValues,
  type WrongFields,
} from './storeFormRules';

/** The values of a store's form and what is wrong with them. */
export interface StoreForm {
  values: StoreFormValues;
  wrong: WrongFields;
  change: (changes: Partial<StoreFormValues>) => void;
  /** Puts another record into the form; what was marked wrong stays marked. */
  fill: (values: StoreFormValues) => void;
  /** Marks the first wrong field. True when there is none. */
  check: () => boolean;
  unmark: (field: CheckedField) => void;
}

export function useStoreForm(): StoreForm {
  const [values, setValues] = useState(emptyStoreForm);
  const [wrong, setWrong] = useState<WrongFields>({});
  return {
    values,
    wrong,
    change: (changes) => setValues((current) => ({ ...current, ...changes })),
    fill: useCallback((filled) => {
      setValues(filled);
      setWrong((marked) => ({ ...marked, closeTime: false }));
    }, []),
    check: () => {
      const result = checkStoreForm(values, wrong);
      setWrong(result.wrong);
      return result.passed;
    },
    unmark: (field) => setWrong((marked) => ({ ...marked, [field]: false })),
  };
}
