/*
 * Holds the rules of a smart invoice request apart from its screen: the values a form starts with,
 * the checks they must pass and the body that is sent. The form keeps the tax profile as one
 * nested value, and only requestBody spreads it over the separate fields of the request.
 */
import type { TaxProfileForm, ZraRequestBody } from '../../server/services/payloads';
import type { Store, TaxProfile } from '../../state/records';
import type { FieldCheck } from '../../ui';
import { NO_REGISTRATION, taxProfileChoice } from '../taxProfile/taxProfileRules';

export interface RequestForm {
  storeTpin: string;
  storeBhfId: string;
  storeZraDeviceSerial: string;
  taxProfile: TaxProfileForm;
}

/** Whoever asks again after a rejection starts with the registration of the last request. */
export const newRequest = (store: Store | null, asked: TaxProfile | null): RequestForm => ({
  storeTpin: store?.storeTpin ?? '',
  storeBhfId: '000',
  storeZraDeviceSerial: '',
  taxProfile: taxProfileChoice(asked),
});

export const REQUEST_CHECKS: readonly FieldCheck<RequestForm>[] = [
  {
    field: 'storeTpin',
    // The anchors make the pattern cover the whole text, and nothing is trimmed first:
    // "1234567890" passes, while nine digits or ten with a space behind them fail.
    problem: ({ storeTpin }) => !/^\d{10}$/.test(storeTpin) && 'TPIN must be exactly 10 digits.',
  },
  {
    field: 'storeBhfId',
    problem: ({ storeBhfId }) =>
      !/^[A-Za-z0-9]{1,3}$/.test(storeBhfId) &&
      'Branch ID must be 1-3 alphanumeric characters (usually "000").',
  },
  {
    field: 'storeZraDeviceSerial',
    // Counts what is left after trimming, as requestBody sends it: " ab " has four characters but
    // counts as two and fails.
    problem: ({ storeZraDeviceSerial }) =>
      storeZraDeviceSerial.trim().length < 3 && 'Device serial number is required.',
  },
  {
    field: 'taxProfile',
    problem: ({ taxProfile }) => !taxProfile.registration && NO_REGISTRATION,
  },
];

/**
 * Expects values that have passed REQUEST_CHECKS, for it tests nothing itself.
 */
export const requestBody = ({ taxProfile, ...form }: RequestForm): ZraRequestBody => ({
  storeTpin: form.storeTpin,
  storeBhfId: form.storeBhfId,
  storeZraDeviceSerial: form.storeZraDeviceSerial.trim(),
  storeZraTaxRegistration: taxProfile.registration,
  storeZraTourismLevy: taxProfile.tourismLevy,
  storeZraInsuranceLevy: taxProfile.insuranceLevy,
  storeZraExcise: taxProfile.excise,
});

/** The service refuses a second request for a store whose smart invoices are on. */
export const isAlreadyActive = (refusal: string): boolean =>
  refusal.toLowerCase().includes('already active');
