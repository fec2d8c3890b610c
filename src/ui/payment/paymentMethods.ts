import type { Choice } from '../forms/ChoiceTiles';
import { PAYMENT_METHODS } from '../text/saleTexts';

export const SALE_METHOD_CASH = '01';
export const SALE_METHOD_CREDIT = '02';
export const SALE_METHOD_CASH_CREDIT = '03';
export const SALE_METHOD_MOBILE_MONEY = '06';
const SALE_METHOD_OTHER = '07';
const SALE_METHOD_BANK = '08';

const tile = (code: keyof typeof PAYMENT_METHODS): Choice => ({
  code,
  ...PAYMENT_METHODS[code],
});

/** What the cashier picks from. Credit with money paid at once becomes "Cash/Credit" by itself. */
export const SALE_PAYMENT_METHODS: readonly Choice[] = [
  tile(SALE_METHOD_CASH),
  { ...tile(SALE_METHOD_BANK), label: 'Bank', caption: 'Transfer or card' },
  tile(SALE_METHOD_MOBILE_MONEY),
  tile(SALE_METHOD_CREDIT),
  tile(SALE_METHOD_OTHER),
];
