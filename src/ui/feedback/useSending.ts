import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { whileSameUser } from '../../offline/sameUser';
import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import { isReached, readInDoubt } from '../../server/loader/keeper';
import type { Problem } from '../dialogs/ProblemDialog';
import { useIsMounted } from '../reading/useIsMounted';
import { judgeSent, type SentOutcome } from './judgeAnswers';
import { currentMessage, showMessage } from './messages';
import {
  answerHasCome,
  changedNothing,
  lostProblem,
  type Outcomes,
  refusalElsewhere,
  refusalProblem,
  STILL_NO_ANSWER,
  savedWithoutTheRest,
} from './sendingOutcomes';
import { holdUnderWay, isUnderWay } from './underWay';
import { useSameUnderWay } from './useSameUnderWay';

/** How long an answer can be expected. After that the user may leave, while the request goes on. */
const PATIENCE_MS = 45_000;
/** These texts tell what to do next, so they stay longer than a short result. */
const READING_MS = 8_000;

interface SendingOptions {
  /**
   * Names of what is changed, such as `stock:5:17`, for requests that the service would carry out twice.
   * Another one for the same thing waits until this one has ended, on whatever screen.
   */
  things?: readonly string[];
  /** Keeps the user on the screen by this text while an answer can be expected. */
  stay?: string;
  /** The screen shows the `problem` itself; else it is told at the foot of the app. */
  inPlace?: boolean;
}

const NOTHING: readonly string[] = [];
const always = (): boolean => true;

/**
 * Sends what a screen, form or dialog asks of the service, one at a time, and tells how it ended. A lost
 * answer is no refusal, and a late one counts like one in time. What comes after the user has signed out is
 * dropped: it's nothing to the next one, and what has to be settled all the same belongs into `send`.
 */
export function useSending({ things = NOTHING, stay, inPlace = false }: SendingOptions = {}) {
  const navigation = useContext(NavigationContext);
  const [phase, setPhase] = useState<'idle' | 'expected' | 'late'>('idle');
  const [problem, setProblem] = useState<Problem | null>(null);
  const isMounted = useIsMounted();
  // State is a drawing too late to stop the second press of a double tap, or a way out.
  const now = useRef({
    running: false,
    keepsUser: false,
    showsSent: always,
    things,
    takeBack: () => {},
    end: () => {},
  });
  now.current.things = things;
  const sameUnderWay = useSameUnderWay(things, () => now.current.running);

  useEffect(() => {
    if (!stay) return;
    return navigation?.addListener('beforeRemove', (event) => {
      if (!now.current.keepsUser) return;
      event.preventDefault();
      showMessage(stay);
    });
  }, [navigation, stay]);

  const actions = useMemo(() => {
    const { current } = now;
    const inFocus = () => isMounted() && (navigation?.isFocused() ?? true);

    /** Says it where the user is; gives the way to take it back. */
    const tell = (said: Problem, mayHaveHappened = false): (() => void) => {
      const isHere = inFocus();
      if (inPlace && isHere) {
        setProblem(said);
        current.takeBack = () => setProblem((shown) => (shown === said ? null : shown));
      } else {
        const lasting = mayHaveHappened || !isHere;
        current.takeBack = showMessage(said.text, { ms: READING_MS, lasting });
      }
      return current.takeBack;
    };

    async function settle<T extends ApiEnvelope>(
      send: () => Promise<T>,
      { judge = judgeSent, done, refused, lost, unclear, lookAgain, log }: Outcomes<T>,
      letGo: () => void,
      isSettled: () => boolean,
    ): Promise<void> {
      let wasUnclear = false;
      const look = async () => {
        if (!wasUnclear) unclear?.();
        wasUnclear = true;
        if (lookAgain) await readInDoubt(lookAgain);
      };
      const isSameUser = whileSameUser();
      const counts = () => isSameUser() && !isSettled();
      let takeBack = () => {};
      let wasLate = false;
      const patience = setTimeout(() => {
        if (isSettled()) return;
        current.keepsUser = false;
        setPhase('late');
        if (!isSameUser()) return;
        if (changedNothing(lost) && !stay) return;
        wasLate = true;
        takeBack = tell(STILL_NO_ANSWER, true);
        void look();
      }, PATIENCE_MS);

      let answer: T | null = null;
      let outcome: SentOutcome = 'unknown';
      try {
        answer = await send();
        outcome = judge(answer);
      } catch (error) {
        logFailure(log, error);
      }
      clearTimeout(patience);
      takeBack();
      if (!counts()) return;

      if (answer && outcome === 'done') {
        const isHere = inFocus();
        const isChanged = !current.showsSent();
        const message = currentMessage();
        const takenIn = done(answer);
        letGo();
        if (!changedNothing(lost)) {
          // Whoever was told that there is no answer doesn't see it by the screen closing.
          const isUntold = wasLate && currentMessage() === message;
          if (isHere && isChanged) showMessage(savedWithoutTheRest(lost));
          else if (!isHere || isUntold) showMessage(answerHasCome(lost), { lasting: true });
        }
        await takenIn;
        return;
      }
      letGo();
      if (answer && outcome === 'refused') {
        const isElsewhere = !inFocus();
        const said = await refusalProblem(refused, answer);
        if (said && counts()) tell(isElsewhere ? refusalElsewhere(lost, said) : said);
        return;
      }
      // The text may say to press again, and the button be shut for as long as the app is offline.
      if (!lookAgain) void isReached();
      tell(lostProblem(lost, answer?.httpStatus), !changedNothing(lost));
      // Looking takes half a minute on a line that hangs.
      current.keepsUser = false;
      setPhase('late');
      await look();
    }

    return {
      inFocus,
      /** Sends once; a press while the same is under way is dropped. */
      run: async <T extends ApiEnvelope>(
        send: () => Promise<T>,
        outcomes: Outcomes<T>,
      ): Promise<void> => {
        if (current.running || isUnderWay(current.things)) return;
        current.running = true;
        current.keepsUser = true;
        current.showsSent = outcomes.showsSent ?? always;
        setPhase('expected');
        // What was said of the last try is no longer true, wherever it was said.
        current.takeBack();
        const letGo = holdUnderWay(current.things);
        let isSettled = false;
        const end = () => {
          if (isSettled) return;
          isSettled = true;
          letGo();
          current.running = false;
          current.keepsUser = false;
          setPhase('idle');
        };
        current.end = end;
        try {
          await settle(send, outcomes, letGo, () => isSettled);
        } finally {
          end();
        }
      },
      /** What was sent turns out to be done: no answer to it counts any more, and the next thing can be sent. */
      settled: () => {
        current.takeBack();
        current.end();
      },
      closeProblem: () => setProblem(null),
      /** Goes back, or closes, after a success; not from elsewhere, nor from a form that was changed since. */
      leave: async (go: () => void, afterMs = 0): Promise<void> => {
        if (afterMs > 0) await new Promise((passed) => setTimeout(passed, afterMs));
        if (!inFocus() || !current.showsSent()) return;
        current.keepsUser = false;
        go();
      },
    };
  }, [navigation, inPlace, stay, isMounted]);

  return {
    ...actions,
    /** Shuts the button that sends it: until the request has ended, however long that takes. */
    busy: phase !== 'idle' || sameUnderWay,
    /** It is shut by what was sent from elsewhere, or before the screen was opened anew. */
    heldByEarlier: phase === 'idle' && sameUnderWay,
    /** Shuts the way out as well: only while an answer can be expected. */
    keepsUser: phase === 'expected',
    problem,
  };
}

export type Sending = ReturnType<typeof useSending>;
