import type { UnknownAction } from '@reduxjs/toolkit';
import { savedCopies } from '../../offline/savedCopies';
import { logFailure, logWarning } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import type { Shape } from '../../state/shapes';
import { store } from '../../state/store';
import type { ApiEnvelope } from '../envelope';
import { dispatchForStore } from './openStore';

/** A load is made for the user (no arguments) or for a store, whose id comes first. */
type LoadArguments = [] | [storeId: RecordId, ...rest: unknown[]];

export interface Load<Args extends LoadArguments, Payload> {
  /** Asks the service and takes the payload out of its answer. */
  ask: (...args: Args) => Promise<Payload | null | undefined>;
  /** What the payload must be: another one fails the load, and never replaces a good copy. */
  shape: Shape;
  /** The name of the copy that is kept on the phone, for loads that have one. */
  copy?: (...args: Args) => string;
  action: (payload: Payload, ...args: Args) => UnknownAction;
  onFailure: (error: unknown) => void;
}

/** The `data` of an answer; a refusal without any is a failure. */
export function dataOf<T>({ data, message }: ApiEnvelope<T>): T {
  if (data === undefined || data === null) throw new Error(message || 'The answer has no data');
  return data;
}

/** As `dataOf`, for answers that count only when they say that they succeeded. */
export function successDataOf<T>(answer: ApiEnvelope<T>, fallback: string): T {
  if (answer.success !== true || !answer.data) throw new Error(answer.message || fallback);
  return answer.data;
}

/** As `successDataOf`, for loads that leave everything as it is when the answer doesn't qualify. */
export const successDataOrNothing = <T>({ success, data }: ApiEnvelope<T>): T | null =>
  success === true && data ? data : null;

/** Logs the failure and fails the load with a message of its own. */
export const fails =
  (message: string, line = message) =>
  (error: unknown): never => {
    logFailure(line, error);
    throw new Error(message);
  };

export const warns = (line: string) => (error: unknown) => logWarning(line, error);

/** What was asked for, if it came at all, has its shape; else the load fails. */
export function whole<T>(payload: T, shape: Shape): T {
  const came = payload !== undefined && payload !== null;
  if (came && !shape(payload)) throw new Error('The answer is not built as it should be');
  return payload;
}

/** The payload by way of its saved copy, and whether it came from the service just now. */
export async function throughCopy<T>(
  name: string,
  shape: Shape,
  ask: () => Promise<T | null | undefined>,
): Promise<{ payload: T; fresh: boolean }> {
  let fresh = false;
  const payload = await savedCopies.through(name, shape, async () => {
    const asked = whole(await ask(), shape);
    if (asked === undefined || asked === null) throw new Error(`The answer lacks ${name}`);
    fresh = true;
    return asked;
  });
  return { payload, fresh };
}

/**
 * Makes a loader of a table row. An answer that lacks its payload leaves the slice as it was, and so
 * does one that arrives for another user or another store than the present one.
 */
export const loader =
  <Args extends LoadArguments, Payload>({
    ask,
    shape,
    copy,
    action,
    onFailure,
  }: Load<Args, Payload>) =>
  async (...args: Args): Promise<void> => {
    const userId = savedCopies.userId();
    try {
      const payload = copy
        ? (await throughCopy(copy(...args), shape, () => ask(...args))).payload
        : whole(await ask(...args), shape);
      if (payload === undefined || payload === null || savedCopies.userId() !== userId) return;
      const storeId = args[0];
      if (storeId === undefined) store.dispatch(action(payload, ...args));
      else dispatchForStore(storeId, action(payload, ...args));
    } catch (error) {
      onFailure(error);
    }
  };
