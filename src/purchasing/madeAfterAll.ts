import type { ApiEnvelope } from '../server/envelope';
import { isInDoubt, type ListLoad } from '../server/loader/keeper';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Purchase, PurchasesReturn } from '../state/records';
import { setPurchases } from '../state/slices/purchaseSlice';
import { setPurchasesReturns } from '../state/slices/purchasesReturnsSlice';
import { store, watchActions } from '../state/store';
import type { Outcomes, Sending } from '../ui';
import { hundredthsOf } from './hundredths';

type Maker = Partial<Pick<Purchase, 'purchaseMadeBy'> & Pick<PurchasesReturn, 'returnMadeBy'>>;

interface Sent<Row> {
  load: ListLoad;
  listed: () => readonly Row[];
  /** Tells whether a record holds what was sent, which had no id of its own until it was made. */
  isSame: (row: Row) => boolean;
  /** What is chosen in the form by now, in parts. More may be added to them. */
  chosen: () => readonly unknown[];
}

/** Each looks for something that got no answer, for as long as it stands in the form as it was sent. */
const lookouts = new Set<() => void>();

function lookForMade(): void {
  for (const look of [...lookouts]) look();
}

watchActions([setPurchases, setPurchasesReturns], lookForMade);

/**
 * Gives what has every later reading of the list searched for it. `onFound` may be called again until it has left
 * the form.
 */
function lookoutFor<Row extends Maker>(
  { load, listed, isSame, chosen }: Sent<Row>,
  onFound: (made: Row) => void,
): () => void {
  // In a list that hasn't come yet, an older record of the same goods would pass for this one.
  if (isInDoubt(load)) return () => {};
  const userId = store.getState().auth.user?.id;
  // Somebody else may have recorded the same regular delivery since the list was read.
  const fits = (row: Row) =>
    sameAsTexts(row.purchaseMadeBy ?? row.returnMadeBy, userId) && isSame(row);
  const before = listed().filter(fits).length;
  const wasChosen = chosen();
  const look = () => {
    const left = chosen();
    if (!wasChosen.every((part) => left.includes(part))) return void lookouts.delete(look);
    const [made, ...others] = listed().filter(fits);
    if (made && others.length >= before) onFound(made);
  };
  return () => void lookouts.add(look);
}

/** Sends it; should the answer be lost, a list that shows it made counts as that answer. */
export function sendOrFind<Row extends Maker, Answer extends ApiEnvelope>(
  run: Sending['run'],
  send: () => Promise<Answer>,
  outcomes: Outcomes<Answer>,
  { answerWith, ...sent }: Sent<Row> & { answerWith: (made: Row) => Answer },
): void {
  const all: Outcomes<Answer> = {
    ...outcomes,
    unclear: lookoutFor(sent, (made) => void run(async () => answerWith(made), all)),
  };
  // What is found while a request is under way has to wait for its end.
  void run(send, all).then(lookForMade);
}

type Goods = readonly { businessItemId: RecordId; itemQuantity: unknown }[];

const goodsText = (lines: Goods): string =>
  lines
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${hundredthsOf(itemQuantity)}`)
    .sort()
    .join();

export const sameGoods = (one: Goods, other: Goods): boolean => goodsText(one) === goodsText(other);
