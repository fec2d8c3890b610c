import { unitLabel } from '../../../items/unitLabel';
import { counted } from '../../../state/counted';
import type { RecordId } from '../../../state/ids';
import { readNumber } from '../../../state/readNumber';
import { isRecord } from '../../../state/rules/isRecord';

export const MADE_TODAY_EMPTY = 'Nothing made yet today.';

/** One item in one unit; the same item made in two units has two of these. */
export interface MadeProduct {
  businessItemId: RecordId;
  businessItemName: string;
  unit: string;
  quantity: unknown;
}

interface MadeTodaySummary {
  date: string;
  /** How often something was made. */
  runs: number;
  products: MadeProduct[];
}

const text = (value: unknown): string => String(value ?? '');

export function readMadeToday(data: unknown): MadeTodaySummary | null {
  if (!isRecord(data)) return null;
  const products = Array.isArray(data.products) ? data.products.filter(isRecord) : [];
  return {
    date: text(data.date),
    runs: readNumber(data.runs) ?? 0,
    products: products.map(({ businessItemId, businessItemName, unit, quantity }) => ({
      businessItemId: text(businessItemId),
      businessItemName: text(businessItemName),
      unit: text(unit),
      quantity: quantity ?? 0,
    })),
  };
}

export const runsText = (count: number): string => counted(count, 'run');

/** "2.5 kg". Reading the number in 15 digits first lets a stored 0.5005 round up as it looks. */
export function madeAmountText(quantity: unknown, unit: string): string {
  const amount = readNumber(quantity) ?? 0;
  const thousandths = Math.round(Number((Math.abs(amount) * 1000).toPrecision(15)));
  const rounded = (Math.sign(amount) * thousandths) / 1000 + 0;
  return [String(rounded), unitLabel(unit)].filter(Boolean).join(' ');
}
