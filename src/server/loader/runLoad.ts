import type { UnknownAction } from '@reduxjs/toolkit';
import { savedCopies } from '../../offline/savedCopies';
import { logFailure } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import type { Shape } from '../../state/shapes';
import type { RootState } from '../../state/store';
import { type ApiEnvelope, isFinal, isServiceAnswer, Refused, refusalOf } from '../envelope';
import { type ChangedBy, changesMeanwhile } from './changesMeanwhile';
import { followingCopy } from './followingCopy';
import { askingFor, type Question } from './keeper';

/** A load is made for the user (no arguments) or for a store, whose id comes first. */
type LoadArguments = [] | [storeId: RecordId, ...rest: unknown[]];

export interface Load<Args extends LoadArguments, Payload> {
  /** Asks the service and takes the payload out of its answer. */
  ask: (...args: Args) => Promise<Payload | null | undefined>;
  /** What the payload must be: another one fails the load, and never replaces a good copy. */
  shape: Shape;
  /** The name of the copy that is kept on the phone, for loads that have one. */
  copy?: (...args: Args) => string;
  /** A refusal fails the load, also where the phone has a copy. */
  refusalCounts?: boolean;
  action: (payload: Payload, ...args: Args) => UnknownAction;
  /** What else changes the records that it fills. */
  changedBy: ChangedBy;
  /** With these changes on top, an answer lacks nothing: it isn't asked for once more. */
  wholeWithChanges?: boolean;
  /** Where they are, for a copy that follows these changes. */
  followed?: (state: RootState) => Payload;
  /** What else an answer of the service leads to, once it shows. */
  shown?: (payload: Payload) => unknown;
  onFailure: (error: unknown) => void;
}

/** The `data` of an answer; a refusal without any is a failure. */
export function dataOf<T>({ data, message, httpStatus }: ApiEnvelope<T>): T {
  if (data === undefined || data === null)
    throw new Refused(message || 'The answer has no data', httpStatus);
  return data;
}

/** As `dataOf`, for answers that count only when they say that they succeeded. */
export function successDataOf<T>(answer: ApiEnvelope<T>, fallback: string): T {
  if (answer.success !== true || !answer.data)
    throw new Refused(answer.message || fallback, answer.httpStatus);
  return answer.data;
}

/** As `successDataOf`, for loads that leave everything as it is when the answer doesn't qualify. */
export function successDataOrNothing<T>(answer: ApiEnvelope<T>): T | null {
  if (!isServiceAnswer(answer)) throw refusalOf(answer, 'The service failed');
  return answer.success === true && answer.data ? answer.data : null;
}

/** Logs the failure and fails the load with a message of its own. */
export const fails =
  (message: string, line = message) =>
  (error: unknown): never => {
    logFailure(line, error);
    throw new Error(message, { cause: error });
  };

/** What was asked for, if it came at all, has its shape; else the load fails. */
export function whole<T>(payload: T, shape: Shape): T {
  const came = payload !== undefined && payload !== null;
  if (came && !shape(payload)) throw new Error('The answer is not built as it should be');
  return payload;
}

/** For what has a copy on the phone: an answer without it is a failure. */
export async function wholeAnswer<T>(
  name: string,
  shape: Shape,
  answer: Promise<T | null | undefined>,
): Promise<T> {
  const asked = whole(await answer, shape);
  if (asked === undefined || asked === null) throw new Error(`The answer lacks ${name}`);
  return asked;
}

/** A refusal is an answer, too: the list isn't asked for again until there is a reason to. */
export async function answeredOrRefused<T>(question: Question, answer: Promise<T>): Promise<T> {
  try {
    return await answer;
  } catch (error) {
    if (isFinal(error)) question.answered(null);
    throw error;
  }
}

/**
 * Makes a loader of a table row. An answer that lacks its payload leaves the slice as it was, and so
 * does one that is older than what shows, or that arrives for another user or another store.
 */
export function loader<Args extends LoadArguments, Payload>(row: Load<Args, Payload>) {
  const { ask, shape, copy, refusalCounts, action, changedBy } = row;
  const { wholeWithChanges, followed, shown, onFailure } = row;
  const awaiting = changesMeanwhile(changedBy, wholeWithChanges);
  const following = followed && followingCopy(changedBy, followed);

  const load = async (...args: Args): Promise<void> => {
    const question = askingFor(load, args[0], ...args.slice(1));
    const awaited = awaiting(question, args[0]);
    const name = copy?.(...args);
    let refusal: unknown;
    const asking = () =>
      answeredOrRefused(question, ask(...args)).catch((error: unknown) => {
        if (refusalCounts && isFinal(error)) refusal = error;
        throw error;
      });
    // What was changed meanwhile is in the older copy already, and not in this answer.
    const isNewest = () => !question.isOvertaken() && awaited.changes.length === 0;
    const show = async (payload: Payload | null | undefined, fresh: boolean) => {
      if (fresh ? !question.answered(payload ?? null) : question.isOvertaken()) return;
      if (payload === undefined || payload === null) return;
      if (!awaited.show(action(payload, ...args))) return;
      if (name) following?.filled(name, awaited.changes.length > 0);
      if (fresh) await shown?.(payload);
    };
    try {
      if (!name) return await show(whole(await asking(), shape), true);
      const answer = () => wholeAnswer(name, shape, asking());
      const showCopy = (saved: Payload) => show(saved, false);
      const { value, fresh } = await savedCopies.through(name, shape, answer, isNewest, showCopy);
      if (refusal) throw refusal;
      await show(value, fresh);
    } catch (error) {
      onFailure(error);
    } finally {
      awaited.end();
      question.end();
    }
  };
  return load;
}
