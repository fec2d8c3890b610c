import { approvedCurrencies } from '../../account/countries';
import type { Store } from '../../state/records';
import {
  allowsNegativeStock,
  closeTimeValue,
  DEFAULT_CLOSE_TIME,
  isCloseTime,
  requiresAssistantCode,
  requiresShiftToSell,
} from '../storeSettings';

type RecordTexts = Pick<
  Store,
  'storeName' | 'storeDescription' | 'storeCountry' | 'storeCurrency' | 'storeTpin' | 'storeAddress'
>;

/** What the form of a store holds. A text that the user leaves alone goes back as it came. */
export interface StoreFormValues extends RecordTexts {
  storeTypeId: number | null;
  storeSkuPrefix: string;
  allowNegativeStock: boolean;
  requireShift: boolean;
  requireAssistantCode: boolean;
  autoClose: boolean;
  closeTime: string;
}

export const emptyStoreForm: StoreFormValues = {
  storeName: '',
  storeDescription: '',
  storeCountry: '',
  storeCurrency: '',
  storeTpin: '',
  storeAddress: '',
  storeTypeId: null,
  storeSkuPrefix: '',
  allowNegativeStock: true,
  requireShift: false,
  requireAssistantCode: false,
  autoClose: false,
  closeTime: DEFAULT_CLOSE_TIME,
};

export const storeFormFrom = (store: Store): StoreFormValues => ({
  storeName: store.storeName,
  storeDescription: store.storeDescription,
  storeCountry: store.storeCountry,
  storeCurrency: store.storeCurrency,
  storeTpin: store.storeTpin,
  storeAddress: store.storeAddress,
  storeTypeId: store.storeType?.storeTypeId ?? null,
  storeSkuPrefix: store.storeSkuPrefix ?? '',
  allowNegativeStock: allowsNegativeStock(store.storeAllowNegativeStock),
  requireShift: requiresShiftToSell(store.storeRequireShiftToSell),
  requireAssistantCode: requiresAssistantCode(store.storeRequireAssistantCode),
  autoClose: Boolean(store.storeShiftAutoCloseAt),
  closeTime: store.storeShiftAutoCloseAt || DEFAULT_CLOSE_TIME,
});

export type CheckedField =
  | 'storeName'
  | 'storeDescription'
  | 'storeCountry'
  | 'storeCurrency'
  | 'storeTypeId'
  | 'storeTpin'
  | 'storeAddress'
  | 'storeSkuPrefix'
  | 'closeTime';

/** In the order in which they are checked. Blanks count as filled. */
const checks: readonly [CheckedField, isWrong: (values: StoreFormValues) => boolean][] = [
  ['storeName', ({ storeName }) => !storeName],
  ['storeDescription', ({ storeDescription }) => !storeDescription],
  ['storeCountry', ({ storeCountry }) => !storeCountry],
  ['storeCurrency', ({ storeCurrency }) => !storeCurrency],
  ['storeTypeId', ({ storeTypeId }) => storeTypeId === null],
  ['storeTpin', ({ storeTpin }) => Boolean(storeTpin) && !/^[0-9]{10}$/.test(storeTpin ?? '')],
  ['storeAddress', ({ storeAddress }) => !storeAddress],
  [
    'storeSkuPrefix',
    ({ storeSkuPrefix: prefix }) => prefix !== '' && !/^[A-Z0-9]{2,6}$/.test(prefix),
  ],
  ['closeTime', ({ autoClose, closeTime }) => autoClose && !isCloseTime(closeTime)],
];

export type WrongFields = Partial<Record<CheckedField, boolean>>;

/**
 * Checks up to the first wrong field. What an earlier press found wrong further on stays marked, so
 * that the user sees it until its turn comes.
 */
export function checkStoreForm(
  values: StoreFormValues,
  marked: WrongFields,
): { wrong: WrongFields; passed: boolean } {
  const wrong = { ...marked };
  for (const [field, isWrong] of checks) {
    wrong[field] = isWrong(values);
    if (wrong[field]) return { wrong, passed: false };
  }
  return { wrong, passed: true };
}

export const typedSkuPrefix = (typed: string): string =>
  typed.toUpperCase().replace(/[^A-Z0-9]/g, '');

/** The country's own currency, or the one chosen before where it has none. */
export const currencyForCountry = (iso: string, chosen: string | undefined): string | undefined =>
  approvedCurrencies.find(({ code }) => code.includes(iso))?.code ?? chosen;

const flag = (on: boolean) => (on ? 1 : 0);

const prefixPart = ({ storeSkuPrefix }: StoreFormValues) =>
  storeSkuPrefix === '' ? {} : { storeSkuPrefix };

const details = (values: StoreFormValues) => ({
  storeName: values.storeName,
  storeDescription: values.storeDescription,
  storeCountry: values.storeCountry,
  storeCurrency: values.storeCurrency,
  storeTpin: values.storeTpin,
  storeAddress: values.storeAddress,
  storeTypeId: values.storeTypeId,
  storeAllowNegativeStock: flag(values.allowNegativeStock),
});

export const newStoreBody = (values: StoreFormValues, userId: number | undefined) => ({
  userId,
  ...details(values),
  ...prefixPart(values),
});

export const updateStoreBody = (values: StoreFormValues, { storeId, userId }: Store) => ({
  storeId,
  userId,
  ...details(values),
  storeRequireShiftToSell: flag(values.requireShift),
  storeShiftAutoCloseAt: closeTimeValue(values.autoClose, values.closeTime),
  ...prefixPart(values),
});
