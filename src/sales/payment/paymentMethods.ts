/*
 * Pairs payment codes with the label and icon they are shown with, in a full list and a shorter
 * one for picking. Both are built through `method`, so a label comes from `getPaymentMethodLabel`
 * unless an entry overrides it.
 */
import { getPaymentMethodLabel, type IconName } from '../../ui';

export interface PaymentMethod {
  code: string;
  label: string;
  icon: IconName;
  caption?: string;
}

/**
 * An entry that spreads this result must put its own `label` after the spread, as the bank one
 * does, or the shared label wins.
 */
const method = (code: string, icon: IconName): PaymentMethod => ({
  code,
  label: getPaymentMethodLabel(code),
  icon,
});

/**
 * The leading zero is part of the code. '04' and '05' have no constant and stand only in the full
 * list.
 */
export const SALE_METHOD_CASH = '01';
export const SALE_METHOD_CREDIT = '02';
export const SALE_METHOD_CASH_CREDIT = '03';
export const SALE_METHOD_MOBILE_MONEY = '06';
export const SALE_METHOD_OTHER = '07';
export const SALE_METHOD_BANK = '08';

/** Every way of paying that a record can name. */
export const PAYMENT_METHOD_LIST: readonly PaymentMethod[] = [
  method(SALE_METHOD_CASH, 'cash-100'),
  method(SALE_METHOD_CREDIT, 'handshake-outline'),
  method(SALE_METHOD_CASH_CREDIT, 'cash-multiple'),
  method('04', 'checkbook'),
  method('05', 'credit-card-outline'),
  method(SALE_METHOD_MOBILE_MONEY, 'cellphone'),
  method(SALE_METHOD_OTHER, 'dots-horizontal-circle-outline'),
  method(SALE_METHOD_BANK, 'bank-transfer'),
];

/** What the cashier picks from. Credit with money paid at once becomes "Cash/Credit" by itself. */
export const SALE_PAYMENT_METHODS: readonly PaymentMethod[] = [
  method(SALE_METHOD_CASH, 'cash-100'),
  { ...method(SALE_METHOD_BANK, 'bank-transfer'), label: 'Bank', caption: 'Transfer or card' },
  method(SALE_METHOD_MOBILE_MONEY, 'cellphone'),
  method(SALE_METHOD_CREDIT, 'handshake-outline'),
  method(SALE_METHOD_OTHER, 'dots-horizontal-circle-outline'),
];
