/*
 * Decides which transfer tabs a user gets, which one opens, and how the number of incoming
 * transfers is worded. History is there whatever the rights, so the list is never empty.
 */
import { counted } from '../state/counted';
export const TRANSFER_SEND_FEATURE = 'inventory.transferStock';
export const TRANSFER_RECEIVE_FEATURE = 'inventory.receiveTransfer';

export type TransferTab = 'send' | 'incoming' | 'history';

export const transferTabs = (maySend: boolean, mayReceive: boolean): TransferTab[] => [
  ...(maySend ? (['send'] as const) : []),
  ...(mayReceive ? (['incoming'] as const) : []),
  'history',
];

/**
 * A tab the user may not see falls back to the first one: with only the right to receive, "send"
 * opens "incoming".
 */
export const pickTransferTab = (tabs: readonly TransferTab[], wanted: unknown): TransferTab =>
  tabs.find((tab) => tab === wanted) ?? tabs[0] ?? 'history';

type Count = number | null | undefined;

/**
 * Null, undefined and 0 all count as none, so no "(0)" is ever shown.
 */
const isAny = (count: Count): count is number => typeof count === 'number' && count > 0;

export function transferTabLabel(tab: TransferTab, incoming: Count): string {
  if (tab === 'send') return 'Send';
  if (tab === 'history') return 'History';
  return isAny(incoming) ? `Incoming (${incoming})` : 'Incoming';
}

/** The store home's notice, or null when nothing is on its way. */
export function incomingNoticeText(count: Count): string | null {
  if (!isAny(count)) return null;
  return `${counted(count, 'stock transfer')} waiting to be received`;
}
