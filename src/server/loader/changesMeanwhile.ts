import type { UnknownAction } from '@reduxjs/toolkit';
import { whileSameUser } from '../../offline/sameUser';
import type { RecordId } from '../../state/ids';
import { store, watchActions } from '../../state/store';
import type { Question } from './keeper';
import { anotherStoreIsOpen } from './openStore';

/** The action creators that change what a load fills, such as `saveExpense` for the expenses. */
export type ChangedBy = readonly { type: string }[];

interface Awaited {
  question: Question;
  changes: UnknownAction[];
  isWanted: () => boolean;
}

interface AwaitedAnswer {
  /** What the user changed since the question was asked. */
  changes: UnknownAction[];
  /** False when the answer is for another user or another store than the present one. */
  isWanted: () => boolean;
  /** Does the changes again on top of the answer; gives whether it is wanted. */
  show: (action: UnknownAction) => boolean;
  /** Called once the answer shows, or won't come. */
  end: () => void;
}

/**
 * Keeps answers from undoing what the user did while they were on their way: each change that the present
 * user made in that store is done again on top of the answer, and the list is read once more unless that makes it
 * whole.
 */
export function changesMeanwhile(
  changedBy: ChangedBy,
  wholeWithChanges = false,
): (question: Question, storeId?: RecordId) => AwaitedAnswer {
  const awaited = new Set<Awaited>();
  let isRedoing = false;

  watchActions(changedBy, (action) => {
    if (isRedoing) return;
    for (const { isWanted, changes, question } of awaited) {
      if (!isWanted()) continue;
      changes.push(action);
      if (!wholeWithChanges) question.changedMeanwhile();
    }
  });

  return (question, storeId) => {
    const isSameUser = whileSameUser();
    const answer = {
      question,
      changes: [] as UnknownAction[],
      isWanted: () => isSameUser() && (storeId === undefined || !anotherStoreIsOpen(storeId)),
    };
    awaited.add(answer);
    return {
      changes: answer.changes,
      isWanted: answer.isWanted,
      show(action) {
        if (!answer.isWanted()) return false;
        isRedoing = true;
        try {
          for (const step of [action, ...answer.changes]) store.dispatch(step);
        } finally {
          isRedoing = false;
        }
        return true;
      },
      end: () => void awaited.delete(answer),
    };
  };
}
