import { toHundredths } from '../../state/money';
import { readNumber } from '../../state/readNumber';
import type { Amount, Sale } from '../../state/records';
import {
  groupedMoney,
  paddedId,
  readSaleTime,
  SALE_METHOD_CASH,
  SALE_METHOD_CREDIT,
  twoDigits,
  type ValueRow,
} from '../../ui';
import { onAccountAmount } from './salePayment';

/** "SID00042"; nothing for a sale that the service hasn't numbered yet. */
export function saleCode(saleId: Sale['saleId'] | null | undefined): string {
  const id = String(saleId ?? '').trim();
  return /^\d+$/.test(id) ? `SID${paddedId(id)}` : '';
}

export function owesAlreadyText(owes: Amount | null | undefined, currency: string): string | null {
  const owed = toHundredths(readNumber(owes) ?? 0);
  return owed > 0 ? `Owes ${groupedMoney(owed / 100, currency)} already.` : null;
}

interface CreditPreviewInput {
  paid: number;
  total: number;
  customerName: string;
  owesBefore: Amount | null | undefined;
  currency: string;
}

/** What a sale on credit does to the customer's account, while the cashier types what is paid now. */
export function creditPreview(input: CreditPreviewInput): ValueRow[] {
  const { paid, total, customerName, currency } = input;
  const onAccount = onAccountAmount(paid, total);
  const owesBefore = readNumber(input.owesBefore);
  const rows: ValueRow[] = [
    { label: 'Paid now', value: groupedMoney(paid, '') },
    {
      label: `On ${customerName}'s account`,
      value: groupedMoney(onAccount, currency),
      strong: true,
    },
  ];
  if (owesBefore !== null) {
    const inAll = (toHundredths(owesBefore) + toHundredths(onAccount)) / 100;
    rows.push({ label: `${customerName} will owe in all`, value: groupedMoney(inAll, currency) });
  }
  return rows;
}

export interface CompletionSummary {
  title: string;
  note: string | null;
  /** The note tells of something that went wrong. */
  isNoteProblem: boolean;
  /** "SID00042 · Cash · 14:05"; may be empty. */
  codeLine: string;
  rows: ValueRow[];
  owesLine: string | null;
}

interface CompletionSummaryInput {
  saleId: Sale['saleId'] | null;
  queued: boolean;
  /** The tile that was picked, so never "Cash/Credit". */
  method: string;
  methodLabel: string;
  saleCreatedAt: string;
  total: number;
  paid: number;
  customerName: string | null;
  customerOwes: Amount | null;
  currency: string;
  /** Why the tax authority doesn't have the sale. */
  taxProblem: string | null;
}

export const saleCompleteTitle = (queued: boolean): string =>
  queued ? 'Sale saved on this phone' : 'Sale complete';

/** What the cashier is told when a sale is done. */
export function saleCompleteSummary(input: CompletionSummaryInput): CompletionSummary {
  const { saleId, queued, method, methodLabel, customerName, customerOwes, currency } = input;
  const { taxProblem } = input;
  const creditCustomer = method === SALE_METHOD_CREDIT ? customerName : null;
  const code = [
    queued ? '' : saleCode(saleId),
    methodLabel,
    creditCustomer || clockOf(input.saleCreatedAt),
  ];
  const tellsDebt = creditCustomer && !queued && readNumber(customerOwes) !== null;
  return {
    title: saleCompleteTitle(queued),
    note: queued ? 'It will be sent when the network is back.' : taxProblem,
    isNoteProblem: !queued && taxProblem !== null,
    codeLine: code.filter(Boolean).join(' · '),
    rows: summaryRows(input),
    owesLine: tellsDebt
      ? `${creditCustomer} now owes ${groupedMoney(customerOwes, currency)}.`
      : null,
  };
}

function summaryRows(input: CompletionSummaryInput): ValueRow[] {
  const { method, total, paid, customerName, currency } = input;
  const money = (amount: number) => groupedMoney(amount, currency);
  const totalRow = { label: 'Total', value: money(total) };
  if (method === SALE_METHOD_CASH) {
    const change = Math.max(0, toHundredths(paid) - toHundredths(total)) / 100;
    return [totalRow, { label: 'Change to give', value: money(change), strong: true }];
  }
  if (method !== SALE_METHOD_CREDIT) return [{ label: 'Paid', value: money(total), strong: true }];
  return [
    totalRow,
    ...(toHundredths(paid) > 0 ? [{ label: 'Paid now', value: money(paid) }] : []),
    {
      label: customerName ? `On ${customerName}'s account` : 'On account',
      value: money(onAccountAmount(paid, total)),
      strong: true,
    },
  ];
}

function clockOf(saleCreatedAt: string): string {
  const time = readSaleTime(saleCreatedAt);
  return time?.hour == null || time.minute === null
    ? ''
    : `${twoDigits(time.hour)}:${twoDigits(time.minute)}`;
}

/** Whether Complete Sale must not run at all. Other problems are told when it is pressed. */
export const saleSendBlocked = (state: {
  needsCustomer: boolean;
  completed: boolean;
  zraOffline: boolean;
  held: boolean;
  itemCount: number;
}): boolean =>
  state.needsCustomer || state.completed || state.zraOffline || state.held || state.itemCount <= 0;
