/*
 * Keeps the rules of a store's tax account: asking for one, changing what it is registered for,
 * and deriving the tax codes its items may use. Those codes aren't kept on the account but worked
 * out at each call, so a changed registration counts at once for the next sale or transfer. Both
 * ways in for input share choiceFrom and check everything before they write to the store.
 */
import { refuseUnless } from '../answers';
import { timeText } from '../clock';
import { type Body, isOn, textOf } from '../input';
import type { Item, Store, TaxAccount, World } from '../records';
import { TAX_CODES } from './taxReference';

/**
 * The part of the account that can change after the request; TPIN, branch and dates are not in it.
 */
type Choice = Pick<TaxAccount, 'registration' | 'tourismLevy' | 'insuranceLevy' | 'excise'>;

/** Long enough to see a request under review, and no longer. */
export const REVIEW_MS = 6000;

/**
 * The order matters, because taxProfileOf takes the first code as the default: 'A' for VAT, 'TOT'
 * for turnover. Turnover with the tourism levy gives TOT and TL.
 */
const codesFor = ({ registration, tourismLevy, insuranceLevy, excise }: Choice): string[] => [
  ...(registration === 'vat' ? TAX_CODES : ['TOT']),
  ...(insuranceLevy ? ['IPL1', 'IPL2'] : []),
  ...(tourismLevy ? ['TL'] : []),
  ...(excise ? ['ECM', 'EXEEG'] : []),
];

/** Null for a store that never asked to be registered: it may use every tax type. */
export const taxProfileOf = ({ taxAccount }: Store) => {
  if (!taxAccount) return null;
  const { registration, tourismLevy, insuranceLevy, excise } = taxAccount;
  const allowedTaxCodes = codesFor(taxAccount);
  return {
    registration,
    tourismLevy,
    insuranceLevy,
    excise,
    allowedTaxCodes,
    defaultTaxCode: allowedTaxCodes[0] ?? '',
  };
};

/** The profile with a notice about items that the tax authority will refuse. */
export const taxProfileWithWarning = (world: World, store: Store) => {
  const profile = taxProfileOf(store);
  if (!profile) return null;
  // Deleted items are left out, since a warning about them would ask for a change nobody needs to
  // make.
  const refused = world.items.where(
    (item: Item) =>
      item.storeId === store.storeId &&
      !item.businessItemDeletedAt &&
      !profile.allowedTaxCodes.includes(item.businessItemApplicableTax),
  ).length;
  if (refused === 0) return profile;
  return {
    ...profile,
    warning: `${refused === 1 ? '1 item uses' : `${refused} items use`} a tax type that your TPIN is not registered for. Change it, or ZRA will refuse their sales.`,
  };
};

/**
 * Levies are matched by position: tourism, insurance, excise. Both callers must keep that order,
 * or a levy ends up under another name.
 */
const choiceFrom = (registration: unknown, levies: readonly unknown[]): Choice => {
  const chosen = textOf(registration);
  refuseUnless(
    chosen === 'vat' || chosen === 'turnover',
    422,
    'Choose what your TPIN is registered for.',
  );
  const [tourismLevy = false, insuranceLevy = false, excise = false] = levies.map(isOn);
  return { registration: chosen as Choice['registration'], tourismLevy, insuranceLevy, excise };
};

export const changeTaxProfile = (store: Store, body: Body): void => {
  const { taxAccount } = store;
  refuseUnless(taxAccount, 422, 'Ask for ZRA Smart Invoice first.');
  const levies = [body.tourismLevy, body.insuranceLevy, body.excise];
  // Writes into the existing account object, which a running review also holds, so a choice made
  // during the review isn't lost.
  Object.assign(taxAccount as TaxAccount, choiceFrom(body.registration, levies));
};

/** The team answers soon: a serial number that begins with NO is refused, any other one approved. */
export const requestTaxAccount = (store: Store, body: Body): void => {
  // With the next check this leaves a rejected store free to ask again.
  refuseUnless(
    !['approved', 'disabled'].includes(store.storeZraStatus),
    422,
    'ZRA Smart Invoice is already active for this store.',
  );
  refuseUnless(
    store.storeZraStatus !== 'pending_review',
    422,
    'Your request is being reviewed already.',
  );
  const tpin = textOf(body.storeTpin);
  const bhfId = textOf(body.storeBhfId);
  const serial = textOf(body.storeZraDeviceSerial);
  refuseUnless(/^\d{10}$/.test(tpin), 422, 'TPIN must be exactly 10 digits.');
  refuseUnless(/^[A-Za-z0-9]{1,3}$/.test(bhfId), 422, 'The branch ID is not valid.');
  refuseUnless(serial.length >= 3, 422, 'Device serial number is required.');
  const account: TaxAccount = {
    tpin,
    bhfId,
    ...choiceFrom(body.storeZraTaxRegistration, [
      body.storeZraTourismLevy,
      body.storeZraInsuranceLevy,
      body.storeZraExcise,
    ]),
    requestedAt: timeText(),
    activeSince: null,
    rejectionReason: null,
  };
  // Comes after every check, so a refused request leaves the store as it was. A new account
  // replaces the old one, and an earlier rejection reason goes with it.
  Object.assign(store, { storeTpin: tpin, storeZraStatus: 'pending_review', taxAccount: account });
  // The timer runs after the answer has gone out; unref keeps it from holding the process open.
  setTimeout(() => {
    if (/^no/i.test(serial)) {
      account.rejectionReason = 'ZRA does not know this device serial number.';
      store.storeZraStatus = 'rejected';
    } else {
      // Sales made before this moment are not reported, because submitSale compares their time
      // with it.
      account.activeSince = timeText();
      store.storeZraStatus = 'approved';
    }
  }, REVIEW_MS).unref();
};
