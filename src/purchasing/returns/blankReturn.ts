import { type RecordId, sameAsTexts } from '../../state/ids';
import { hundredthsProduct, toPurchaseCents } from '../../state/money';
import { readNumber } from '../../state/readNumber';
import type { Amount, BusinessItem } from '../../state/records';
import {
  LARGEST_AMOUNT,
  pricePointProblem,
  readTyped,
  upToLargest,
} from '../../ui/text/typedNumbers';
import { hundredthsOf } from '../hundredths';
import { realId } from './returnTexts';

/** A line of goods that are on no recorded purchase, with its boxes as typed. */
export interface BlankReturnLine {
  lineId: number;
  businessItemId: number;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  qtyText: string;
  costText: string;
}

const LINE_QUANTITY_PROBLEM = 'Enter a quantity more than 0, with at most 2 decimals.';
const LINE_COST_PROBLEM = 'Enter a cost of 0 or more, with at most 2 decimals.';
export const NO_REASON_PROBLEM = 'Please select a return reason';
const NO_LINES_PROBLEM = 'Add at least one item to return.';

/** What a quantity or cost box holds; null while it can't be sent back like that. */
export const boxAmount = (typed: string | null | undefined): number | null =>
  upToLargest(readTyped.decimalComma(typed));

export const quantityProblem = (typed: string): string | null =>
  (boxAmount(typed) ?? 0) > 0 ? null : LINE_QUANTITY_PROBLEM;

export const costProblem = (typed: string): string | null =>
  boxAmount(typed) === null ? (pricePointProblem(typed) ?? LINE_COST_PROBLEM) : null;

/** What a cost box starts with: the item's cost price, or nothing when it has none. */
export function startingCostText(costPrice: Amount | null | undefined): string {
  const cost = readNumber(costPrice) ?? 0;
  return cost > 0 ? String(toPurchaseCents(cost) / 100) : '';
}

const lineCents = ({ qtyText, costText }: BlankReturnLine): number => {
  const [quantity, cost] = [boxAmount(qtyText), boxAmount(costText)];
  if (quantity === null || cost === null) return 0;
  return hundredthsProduct(hundredthsOf(quantity), hundredthsOf(cost));
};

export const blankLineTotal = (line: BlankReturnLine): number => lineCents(line) / 100;

export const blankReturnTotal = (lines: readonly BlankReturnLine[]): number =>
  lines.reduce((sum, line) => sum + lineCents(line), 0) / 100;

/** One more unit of an item. Cost prices are the owner's to see. */
export function addItemLine(
  lines: readonly BlankReturnLine[],
  item: BusinessItem,
  lineId: number,
  showsCost: boolean,
): readonly BlankReturnLine[] {
  const known = lines.find((line) => sameAsTexts(line.businessItemId, item.businessItemId));
  if (known) {
    const quantity = boxAmount(known.qtyText);
    if (quantity === null) return lines;
    const more = Math.min((hundredthsOf(quantity) + 100) / 100, LARGEST_AMOUNT);
    return lines.map((line) => (line === known ? { ...line, qtyText: String(more) } : line));
  }
  return [
    ...lines,
    {
      lineId,
      businessItemId: Number(item.businessItemId),
      businessItemName: item.businessItemName,
      businessItemMeasurementUnit: item.businessItemMeasurementUnit ?? '',
      qtyText: '1',
      costText: showsCost ? startingCostText(item.businessItemCostPrice) : '',
    },
  ];
}

/** The first thing that keeps the return from being saved, or null. */
export function blankReturnProblem(
  lines: readonly BlankReturnLine[],
  reason: string,
): string | null {
  if (lines.length === 0) return NO_LINES_PROBLEM;
  for (const { businessItemName, qtyText, costText } of lines) {
    const problem = quantityProblem(qtyText) ?? costProblem(costText);
    if (problem) return `${businessItemName}: ${problem}`;
  }
  return reason === '' ? NO_REASON_PROBLEM : null;
}

interface BlankReturn {
  storeId: RecordId;
  supplierId: RecordId | null;
  returnReason: string;
  /** Only when the goods leave another center than the primary one. */
  storageCenterId?: RecordId | null;
  lines: readonly BlankReturnLine[];
}

export function blankReturnBody(made: BlankReturn) {
  const storageCenterId = realId(made.storageCenterId);
  return {
    storeId: made.storeId,
    purchaseId: null,
    withoutPurchase: true,
    supplierId: realId(made.supplierId),
    returnReason: made.returnReason,
    purchasesReturnItems: made.lines.map((line) => ({
      businessItemId: Number(line.businessItemId),
      itemQuantity: boxAmount(line.qtyText) ?? 0,
      itemPrice: boxAmount(line.costText) ?? 0,
      itemDiscount: 0,
      itemTotal: blankLineTotal(line),
    })),
    ...(storageCenterId !== null && { storageCenterId }),
  };
}
