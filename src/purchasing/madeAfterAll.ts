import type { ApiEnvelope } from '../server/envelope';
import { isInDoubt, type ListLoad } from '../server/loader/keeper';
import { selectAccessControl } from '../state/accessRights';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Purchase, PurchasesReturn } from '../state/records';
import { setPurchases } from '../state/slices/purchaseSlice';
import { setPurchasesReturns } from '../state/slices/purchasesReturnsSlice';
import { store, watchActions } from '../state/store';
import type { Outcomes, Sending } from '../ui';
import { hundredthsOf } from './hundredths';

type Maker = Partial<Pick<Purchase, 'purchaseMadeBy'> & Pick<PurchasesReturn, 'returnMadeBy'>>;

interface Sent<Row> {
  storeId: RecordId;
  load: (storeId: RecordId) => Promise<unknown>;
  listed: () => readonly Row[];
  /** Tells whether a record holds what was sent, which had no id of its own until it was made. */
  isSame: (row: Row) => boolean;
  /** What is chosen in the form by now, in parts. More may be added to them. */
  chosen: () => readonly unknown[];
}

const EARLIER_ONE_UNKNOWN =
  "Your last try got no answer, and the list that would show whether it was saved can't be read now. Nothing new was sent. Try again when the connection is better.";

/** With the right to see the list. Whoever lacks it has been told to ask somebody. */
export type ListedOutcomes<Answer> = Outcomes<Answer> & { lost: { right: string } };

/** Each looks in its list for something that got no answer, for as long as it stands in the form as it was sent. */
const lookouts = new Map<() => void, ListLoad>();

function lookForMade(): void {
  for (const look of [...lookouts.keys()]) look();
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
  return () => void lookouts.set(look, load);
}

/** Where something got no answer, the list has to be read before another may be sent. */
async function mayFollow(
  run: Sending['run'],
  right: string,
  { storeId, load }: Pick<Sent<never>, 'storeId' | 'load'>,
): Promise<boolean> {
  const mayList = selectAccessControl(store.getState()).canUserDo(right);
  if (!mayList || ![...lookouts.values()].includes(load)) return true;
  let isRead = false;
  const look = async () => {
    await load(storeId);
    return { success: true };
  };
  await run(look, {
    done: () => {
      isRead = true;
    },
    refused: EARLIER_ONE_UNKNOWN,
    lost: EARLIER_ONE_UNKNOWN,
    log: 'Could not look for what got no answer',
  });
  return isRead;
}

/**
 * Sends it, unless an earlier try turns out to be made. Should the answer be lost, a list that shows it made counts
 * as that answer.
 */
export async function sendOrFind<Row extends Maker, Answer extends ApiEnvelope>(
  run: Sending['run'],
  send: () => Promise<Answer>,
  outcomes: ListedOutcomes<Answer>,
  { answerWith, ...sent }: Sent<Row> & { answerWith: (made: Row) => Answer },
): Promise<void> {
  // What was changed in the form since is another one, and nothing holds it back.
  lookForMade();
  if (!(await mayFollow(run, outcomes.lost.right, sent))) return;
  // Once it is found, that is under way, and what is sent below is dropped.
  lookForMade();
  const all: Outcomes<Answer> = {
    ...outcomes,
    unclear: lookoutFor(sent, (made) => void run(async () => answerWith(made), all)),
  };
  // What is found while a request is under way has to wait for its end.
  await run(send, all);
  lookForMade();
}

type Goods = readonly { businessItemId: RecordId; itemQuantity: unknown }[];

const goodsText = (lines: Goods): string =>
  lines
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${hundredthsOf(itemQuantity)}`)
    .sort()
    .join();

export const sameGoods = (one: Goods, other: Goods): boolean => goodsText(one) === goodsText(other);
