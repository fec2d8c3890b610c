import { SALE_METHOD_CASH, SALE_METHOD_CREDIT, SALE_PAYMENT_METHODS } from '../../ui';

export const CUSTOMER_PAYMENT_CASH = SALE_METHOD_CASH;

/** A debt isn't paid with another debt. */
export const CUSTOMER_PAYMENT_METHODS = SALE_PAYMENT_METHODS.filter(
  ({ code }) => code !== SALE_METHOD_CREDIT,
);
