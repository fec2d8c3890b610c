/*
 * Turns the quantities and costs of transfer records into figures and texts to show: what became
 * of a line, what the short lines cost, and the total received. Values pass through readNumber,
 * and null is kept apart from 0, so an unknown figure isn't shown as nothing. Money is multiplied
 * and quantities are compared in hundredths, which keeps decimal noise out.
 */
import { toHundredths } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { StockTransferLine, StockTransferRow } from '../state/records';
import { quantityOrDash } from '../ui/text/amounts';

/** Why a line can arrive short. "Other" needs a note. */
export const SHORT_REASONS = [
  { value: 'damaged', label: 'Damaged or spoiled' },
  { value: 'stolen', label: 'Stolen' },
  { value: 'missing', label: 'Missing' },
  { value: 'other', label: 'Other' },
] as const;

/**
 * An unknown reason gives null rather than its raw value.
 */
export const shortReasonLabel = (reason: string | null | undefined): string | null =>
  SHORT_REASONS.find(({ value }) => value === reason)?.label ?? null;

interface LineReceipt {
  received: number | null;
  short: number;
  reason: string | null;
  note: string | null;
}

export function detailLineReceipt(line: StockTransferLine, status: string): LineReceipt {
  // Transfers from before lines were received one by one arrived whole.
  const whole = status === 'completed' ? readNumber(line.quantity) : null;
  // A recorded quantity wins even when it is 0, as only null falls through to the whole quantity.
  // For other statuses it then stays null.
  const received = readNumber(line.receivedQuantity) ?? whole;
  const short = readNumber(line.shortQuantity) ?? 0;
  // Without a real shortage, a reason or note on the record is ignored.
  if (short <= 0) return { received, short: 0, reason: null, note: null };
  return {
    received,
    short,
    reason: shortReasonLabel(line.shortReason),
    note: line.shortNote?.trim() || null,
  };
}

/** What the short lines cost, or null when none of them has a cost. */
function lostInTransit(lines: readonly StockTransferLine[]): number | null {
  // Lines without a shortage or a known cost add nothing. A cost of 0 still counts, so the result
  // is then 0 and not null.
  const losses = lines.flatMap((line) => {
    const short = readNumber(line.shortQuantity);
    const cost = readNumber(line.unitCostPrice);
    return short !== null && short > 0 && cost !== null
      ? [toHundredths(short) * toHundredths(cost)]
      : [];
  });
  if (losses.length === 0) return null;
  const sum = losses.reduce((total, loss) => total + loss, 0);
  // Hundredths times hundredths are ten-thousandths, rounded once, after the sum, with halves away
  // from zero. For 1.5 short at 2.33: 150 × 233 = 34950, plus 50 and divided by 100 is 350, so
  // 3.50.
  return (Math.sign(sum) * Math.floor((Math.abs(sum) + 50) / 100)) / 100;
}

export function lostInTransitText(lines: readonly StockTransferLine[]): string | null {
  const lost = lostInTransit(lines);
  return lost === null ? null : `Lost in transit: ${lost.toFixed(2)}`;
}

/** Only when it differs from what was sent. */
export function historyReceivedText(
  row: Pick<StockTransferRow, 'receivedQuantityTotal' | 'totalQuantity'>,
): string | null {
  const received = readNumber(row.receivedQuantityTotal);
  if (received === null) return null;
  const sent = readNumber(row.totalQuantity);
  if (sent !== null && toHundredths(sent) === toHundredths(received)) return null;
  return `${quantityOrDash(received)} received`;
}
