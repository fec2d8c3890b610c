import { debtsTotal } from '../offline/waitingDebts';
import { roundToHundredths, toHundredths } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { Amount, Customer, WaitingDebt } from '../state/records';
import { isDefaultCustomer } from '../state/rules';
import { groupedMoney } from '../ui/text/amounts';

type MaybeAmount = Amount | null | undefined;

/** Money of the service in whole cents, so that amounts compare exactly; 0 when missing or unreadable. */
export const centsOf = (value: MaybeAmount): number => toHundredths(readNumber(value) ?? 0);

export const owesAmount = (value: MaybeAmount): number => roundToHundredths(readNumber(value) ?? 0);

export const owesMoney = (customer: Pick<Customer, 'owes'>): boolean => centsOf(customer.owes) > 0;

export const customersWhoOwe = <Row extends Customer>(customers: readonly Row[]): Row[] =>
  customers.filter(owesMoney);

/** What all of them owe together. Money that the store owes a customer takes nothing off it. */
export const totalOwed = (customers: readonly Customer[]): number =>
  customers.reduce((sum, { owes }) => sum + Math.max(0, centsOf(owes)), 0) / 100;

/** Why somebody owes more than the service knows of. */
export const waitingNote = (debts: readonly WaitingDebt[], currency: string): string | null =>
  debts.length === 0
    ? null
    : `${groupedMoney(debtsTotal(debts), currency)} of it is for ${debts.length === 1 ? 'a sale' : 'sales'} that this phone hasn't sent yet.`;

/** "Owes ZMW 120.00", for a named customer in debt. */
export const owesLine = (customer: Customer, currency: string): string | null =>
  owesMoney(customer) && !isDefaultCustomer(customer)
    ? `Owes ${groupedMoney(customer.owes, currency)}`
    : null;
