import { isInDoubt, type ListLoad } from '../server/loader/keeper';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Purchase, PurchasesReturn } from '../state/records';
import { setPurchases } from '../state/slices/purchaseSlice';
import { setPurchasesReturns } from '../state/slices/purchasesReturnsSlice';
import { store, watchActions } from '../state/store';
import { hundredthsOf } from './hundredths';

type Maker = Partial<Pick<Purchase, 'purchaseMadeBy'> & Pick<PurchasesReturn, 'returnMadeBy'>>;

interface Sent<Row> {
  load: ListLoad;
  listed: () => readonly Row[];
  /** Tells whether a record holds what was sent, which had no id of its own until it was made. */
  isSame: (row: Row) => boolean;
  /** What is chosen in the form by now, in parts. More may be added to them. */
  chosen: () => readonly unknown[];
  /** May be called again until they have left the form. */
  onFound: (made: Row) => void;
}

/** Each looks for something that got no answer, for as long as it stands in the form as it was sent. */
const lookouts = new Set<() => void>();

/** To be called when a request has ended, too: what is found while one is under way has to wait. */
export function lookForMade(): void {
  for (const look of [...lookouts]) look();
}

watchActions([setPurchases, setPurchasesReturns], lookForMade);

/** To be called before it is sent. Gives what has every later reading of the list searched for it. */
export function lookoutFor<Row extends Maker>(sent: Sent<Row>): () => void {
  const { load, listed, chosen, onFound } = sent;
  // In a list that hasn't come yet, an older record of the same goods would pass for this one.
  if (isInDoubt(load)) return () => {};
  const userId = store.getState().auth.user?.id;
  // Somebody else may have recorded the same regular delivery since the list was read.
  const isSame = (row: Row) =>
    sameAsTexts(row.purchaseMadeBy ?? row.returnMadeBy, userId) && sent.isSame(row);
  const before = listed().filter(isSame).length;
  const wasChosen = chosen();
  const look = () => {
    const left = chosen();
    if (!wasChosen.every((part) => left.includes(part))) return void lookouts.delete(look);
    const [made, ...others] = listed().filter(isSame);
    if (made && others.length >= before) onFound(made);
  };
  return () => void lookouts.add(look);
}

type Goods = readonly { businessItemId: RecordId; itemQuantity: unknown }[];

const goodsText = (lines: Goods): string =>
  lines
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${hundredthsOf(itemQuantity)}`)
    .sort()
    .join();

export const sameGoods = (one: Goods, other: Goods): boolean => goodsText(one) === goodsText(other);
