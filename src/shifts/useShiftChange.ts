import { useEffect, useRef, useState } from 'react';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Shift } from '../state/records';
import { useAppSelector } from '../state/store';
import { type Happening, notDone, type Sending, useReading } from '../ui';
import { readShift, type ShiftAnswer, shiftChanged, shiftOutcomes } from './shiftWrites';
import { isMissingFrom, UNSENT_SALES, useSalesOnPhone } from './unsentSales';

interface Change {
  send: () => Promise<ShiftAnswer>;
  /** "Could not close the shift." */
  refused: string;
  lost: { happened: Happening; look: string };
  log: string;
  /** Whether the shift shows that it was done; left out where nothing could tell. */
  isDone?: (shift: Shift) => boolean;
  /** Runs once, when the answer is late or lost. */
  unclear?: () => void;
  showsSent?: () => boolean;
  done: (shift: Shift) => void;
}

interface Settings {
  /** The shift that the dialog was opened with. */
  given: Shift;
  storeId: RecordId | undefined;
  sending: Sending;
  /** Gets each newer shift that the service gives meanwhile. */
  onNewer?: (shift: Shift) => void;
}

/**
 * The shift of an open dialog, always the newest that the service gave, and the way to change it. What became
 * of a change without an answer shows in the shift as it is read next.
 */
export function useShiftChange({ given, storeId, sending, onNewer }: Settings) {
  const { shiftId } = given;
  const [shift, show] = useState(given);
  useEffect(() => show(given), [given]);

  const current = useAppSelector(({ shifts }) => shifts.currentShift);
  const known = useRef(current);
  useEffect(() => {
    if (current === known.current) return;
    known.current = current;
    // Closing the shift leaves no current one.
    if (!current || !sameAsTexts(current.shiftId, shiftId)) return;
    // Only the answer for a single shift is sure to list what was paid in and out.
    show((before) => ({ ...before, ...current }));
  }, [current, shiftId]);

  const hasUnsentSales = useSalesOnPhone().some((row) => isMissingFrom(given, storeId, row));

  const spread = (newer: Shift) => {
    if (storeId !== undefined) shiftChanged(storeId, newer);
    onNewer?.(newer);
  };
  const questions = useRef(0);
  const reading = useReading({
    // What was sent before the dialog was opened anew may change the shift until it has ended, and so do sales.
    question:
      storeId === undefined
        ? null
        : [storeId, shiftId, sending.heldByEarlier, hasUnsentSales].join(':'),
    failure: 'Could not load the shift',
    read: async () => {
      questions.current += 1;
      const number = questions.current;
      const newest = await readShift(storeId ?? 0, shiftId);
      // An older answer would outdate the one that is still awaited.
      if (number === questions.current) spread(newest);
      return newest;
    },
  });
  const { data: newest, loading, error, reload, replace } = reading;
  useEffect(() => {
    if (newest) show(newest);
  }, [newest]);

  const [unanswered, setUnanswered] = useState<Change | null>(null);
  const lookForUnanswered = useRef(() => {});
  lookForUnanswered.current = () => {
    if (!unanswered?.isDone?.(shift)) return;
    setUnanswered(null);
    sending.settled();
    unanswered.done(shift);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the service has told of the shift
  useEffect(() => lookForUnanswered.current(), [shift, unanswered]);

  // While it may be on its way still, a shift without it proves nothing.
  const wasNotDone = unanswered?.isDone && !sending.busy && !loading && !error;
  const problem = sending.problem?.text;

  return {
    shift,
    loading,
    /** The service couldn't be asked for it, which is tried again. */
    isOutdated: error !== null,
    /** Why its figures may lack a sale: cash held against them would look left over. */
    unsure: loading
      ? 'Checking the newest sales…'
      : error
        ? "Not known: can't be read"
        : hasUnsentSales
          ? UNSENT_SALES
          : null,
    problem:
      problem && wasNotDone ? `${notDone(unanswered.lost.happened)} Please try again.` : problem,
    /** The user is at something else by now, which stays whatever became of the last change. */
    forget: () => {
      setUnanswered(null);
      sending.closeProblem();
    },
    change: (change: Change) => {
      setUnanswered(null);
      const outcomes = shiftOutcomes({
        done: (changed) => {
          setUnanswered(null);
          spread(changed);
          replace(changed);
          change.done(changed);
        },
        refused: change.refused,
        lookAgain: reload,
      });
      return sending.run(change.send, {
        ...outcomes,
        refused: (answer) => {
          setUnanswered(null);
          return outcomes.refused(answer);
        },
        unclear: () => {
          setUnanswered(change);
          change.unclear?.();
        },
        showsSent: change.showsSent,
        lost: change.lost,
        log: change.log,
      });
    },
  };
}
