/*
 * Turns a store record into form values, checks them, and turns them back into request bodies.
 * storeFormFrom replaces absent fields and raw settings with values that inputs can hold;
 * newStoreBody and updateStoreBody go the other way through the shared details and prefixPart. The
 * blank form comes from the same conversion, so a new store starts with the defaults of a record
 * without settings.
 */
import { approvedCurrencies } from '../../account/countries';
import type { Store } from '../../state/records';
import type { FieldCheck } from '../../ui';
import {
  allowsNegativeStock,
  CLOSE_TIME_ERROR,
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

/**
 * Without a closing time in the record autoClose is off, yet closeTime still gets the default, so
 * switching it on starts from a filled field.
 */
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

/**
 * The id 0 only satisfies the record type: the form values hold no id, and newStoreBody sends
 * none.
 */
export const emptyStoreForm = storeFormFrom({
  storeId: 0,
  storeName: '',
  storeDescription: '',
  storeCountry: '',
  storeCurrency: '',
  storeTpin: '',
  storeAddress: '',
});

type Check = FieldCheck<StoreFormValues>;

/**
 * Tests for a falsy value, by which an id of 0 would read as missing. storeTypeId therefore has a
 * check of its own against null.
 */
const missing = (field: Check['field'], text: string): Check => ({
  field,
  problem: (values) => !values[field] && text,
});

/** In the order in which they are checked, up to the first that fails. Blanks count as filled. */
export const storeFormChecks: readonly Check[] = [
  missing('storeName', 'Store name is required'),
  missing('storeDescription', 'Store description is required'),
  missing('storeCountry', 'Store country is required'),
  missing('storeCurrency', 'Store currency is required'),
  {
    field: 'storeTypeId',
    problem: ({ storeTypeId }) => storeTypeId === null && 'Store type is required',
  },
  {
    field: 'storeTpin',
    // Optional: null and an empty text pass. '1234567890' passes too, while nine digits, or ten
    // characters with a space among them, fail.
    problem: ({ storeTpin }) =>
      Boolean(storeTpin) &&
      !/^[0-9]{10}$/.test(storeTpin ?? '') &&
      'TPIN must be exactly 10 digits',
  },
  missing('storeAddress', 'Store address is required'),
  {
    field: 'storeSkuPrefix',
    // Matches capitals only, so typed text has to go through typedSkuPrefix first. 'AB1' passes, a
    // lone 'A' is too short, and an empty prefix is allowed.
    problem: ({ storeSkuPrefix: prefix }) =>
      prefix !== '' && !/^[A-Z0-9]{2,6}$/.test(prefix) && 'Use 2 to 6 letters or digits',
  },
  {
    field: 'closeTime',
    // A malformed time doesn't hold up the form while automatic closing is off.
    problem: ({ autoClose, closeTime }) => autoClose && !isCloseTime(closeTime) && CLOSE_TIME_ERROR,
  },
];

/**
 * Upper-casing comes first, since the filter would otherwise drop small letters: 'ab-12' gives
 * 'AB12'. The length isn't cut here; the check on storeSkuPrefix judges it.
 */
export const typedSkuPrefix = (typed: string): string =>
  typed.toUpperCase().replace(/[^A-Z0-9]/g, '');

/** The country's own currency, or the one chosen before where it has none. */
export const currencyForCountry = (iso: string, chosen: string | undefined): string | undefined =>
  approvedCurrencies.find(({ code }) => code.includes(iso))?.code ?? chosen;

const flag = (on: boolean) => (on ? 1 : 0);

/**
 * An empty prefix is left out of the body instead of being sent as an empty text.
 */
const prefixPart = ({ storeSkuPrefix }: StoreFormValues) =>
  storeSkuPrefix === '' ? {} : { storeSkuPrefix };

/**
 * The part that both bodies share. The shift setting and closing time are added for updates only,
 * and requireAssistantCode is in neither body because saveStore sends it separately.
 */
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
