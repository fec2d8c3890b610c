import { whileSameUser } from '../offline/sameUser';
import type { ApiEnvelope } from '../server/envelope';
import { isInDoubt, type ListLoad, lacksLost, onReadingEnd } from '../server/loader/keeper';
import { anotherStoreIsOpen, isOpenInDashboard } from '../server/loader/openStore';
import { selectAccessControl } from '../state/accessRights';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Purchase, PurchasesReturn } from '../state/records';
import { store } from '../state/store';
import { lostProblem, type Outcomes, type Sending } from '../ui';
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

/** With the right to see the list. Whoever lacks it has been told to ask somebody. */
export type ListedOutcomes<Answer> = Outcomes<Answer> &
  Required<Pick<Outcomes<Answer>, 'judge'>> & { lost: { right: string } };

/** Something that got no answer. It counts until the next one of its kind is made. */
interface Unanswered {
  load: ListLoad;
  isWanted: () => boolean;
  /** What the list tells of it. "maybe": what is there may be older, or the form was changed since it was sent. */
  isMade: () => 'no' | 'maybe' | 'yes';
  /** The list's record counts as its answer. */
  settle: () => void;
}

const EARLIER_ONE_UNKNOWN =
  "The list that shows whether an earlier try was saved can't be read now. Nothing new was sent. Try again when the connection is better.";

const unanswered = new Set<Unanswered>();

const unansweredOf = (load: ListLoad) =>
  [...unanswered].filter((one) => one.load === load && one.isWanted());

function forget(all: readonly Unanswered[]): void {
  for (const one of all) unanswered.delete(one);
}

/** The newest first: those before it were tries for the same. */
function settleMade(): void {
  for (const one of [...unanswered].reverse())
    if (one.isWanted() && one.isMade() === 'yes') one.settle();
}

// Not before: what is found has the list read once more, and would count as missing from this reading.
onReadingEnd(settleMade);

/** To be called before it is sent. */
function watching<Row extends Maker>(
  { storeId, load, listed, isSame, chosen }: Sent<Row>,
  onMade: (made: Row) => void,
): Unanswered {
  const isSameUser = whileSameUser();
  const userId = store.getState().auth.user?.id;
  // Somebody else may have recorded the same regular delivery since the list was read.
  const fitting = () =>
    listed().filter(
      (row) => sameAsTexts(row.purchaseMadeBy ?? row.returnMadeBy, userId) && isSame(row),
    );
  const before = fitting().length;
  // In a list that hasn't come yet, an older record of the same goods would pass for this one.
  const wasListed = !isInDoubt(load);
  const wasChosen = chosen();
  return {
    load,
    isWanted: () => isSameUser() && !anotherStoreIsOpen(storeId),
    isMade() {
      if (fitting().length <= before) return 'no';
      const left = chosen();
      return wasListed && wasChosen.every((part) => left.includes(part)) ? 'yes' : 'maybe';
    },
    settle() {
      const [made] = fitting();
      if (made) onMade(made);
    },
  };
}

/**
 * Reads the list where it may lack what got no answer; gives whether another may be sent. Where only the user can tell
 * whether that is the same, they are asked to look, once.
 */
async function mayFollow<Answer>(
  run: Sending['run'],
  { lost }: ListedOutcomes<Answer>,
  { storeId, load }: Pick<Sent<never>, 'storeId' | 'load'>,
): Promise<boolean> {
  const mayList = selectAccessControl(store.getState()).canUserDo(lost.right);
  const mayLack = unansweredOf(load).length > 0 || lacksLost(load);
  if (!mayList || !mayLack) return true;
  let mayGo = false;
  const look = async () => {
    await load(storeId);
    // The list went with the store.
    if (!isOpenInDashboard(storeId)) throw new Error('The store was left');
    const unclear = unansweredOf(load).filter((one) => one.isMade() === 'maybe');
    forget(unclear);
    return { success: unclear.length === 0 };
  };
  await run(look, {
    done: () => {
      mayGo = true;
    },
    refused: lostProblem(lost),
    lost: EARLIER_ONE_UNKNOWN,
    log: 'Could not look for what got no answer',
  });
  return mayGo;
}

/**
 * Sends it, unless an earlier try turns out to be made. Should the answer be lost, a list that shows it made counts
 * as that answer.
 */
export async function sendOrFind<Row extends Maker, Answer extends ApiEnvelope>(
  { run, settled }: Pick<Sending, 'run' | 'settled'>,
  send: () => Promise<Answer>,
  outcomes: ListedOutcomes<Answer>,
  { answerWith, ...sent }: Sent<Row> & { answerWith: (made: Row) => Answer },
): Promise<void> {
  if (!(await mayFollow(run, outcomes, sent))) return;
  // Once one is found, that is under way, and what is sent below is dropped.
  settleMade();
  let onlyLooks = false;
  const one = watching(sent, (made) => {
    // It waits for no other list: whoever left the screen and came back would press again meanwhile.
    if (onlyLooks) settled();
    void run(async () => answerWith(made), all);
  });
  const earlier = unansweredOf(sent.load);
  const all: Outcomes<Answer> = {
    ...outcomes,
    judge: (answer) => {
      const outcome = outcomes.judge(answer);
      if (outcome === 'refused') forget([one]);
      return outcome;
    },
    done: (answer) => {
      forget([...earlier, one]);
      return outcomes.done(answer);
    },
    unclear: () => void unanswered.add(one),
  };
  await run(() => send().finally(() => (onlyLooks = true)), all);
  onlyLooks = false;
  // What is found while a request is under way has to wait for its end.
  settleMade();
}

type Goods = readonly { businessItemId: RecordId; itemQuantity: unknown }[] | null | undefined;

const goodsText = (lines: Goods): string =>
  (lines ?? [])
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${hundredthsOf(itemQuantity)}`)
    .sort()
    .join();

export const sameGoods = (one: Goods, other: Goods): boolean => goodsText(one) === goodsText(other);
