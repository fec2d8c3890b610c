import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { SALE_SEND_TIMEOUT_MS } from '../../server/requestApi';
import { withinLimit } from '../../server/withinLimit';
import { showMessage } from './messages';
import { type Judge, judgeAnswer, type WriteAnswer } from './writeOutcomes';

type Outcomes<T> = {
  done: (answer: T) => unknown;
  /** The service said no. */
  refused: (answer: T) => unknown;
  /** Nothing that settles it came back: the service may or may not have done it. */
  unknown: (error: unknown) => unknown;
  /** Takes an answer that counts as done but comes after the user was told that there is none. */
  late?: (answer: T) => unknown;
  /** For calls with a rule of their own. */
  judge?: Judge<T>;
};

interface Write {
  /** True from the press until the outcome has been dealt with. */
  busy: boolean;
  /** Sends once; a press while a send is under way is dropped. */
  run: <T extends WriteAnswer>(send: () => Promise<T>, outcomes: Outcomes<T>) => Promise<void>;
  /** Whether the user still looks at this screen; ask before opening another one. */
  inFocus: () => boolean;
  /** Goes back, or closes, after a success; not when the user has left this screen by then. */
  leave: (go: () => void, afterMs?: number) => Promise<void>;
}

/** Runs the writes of a screen or dialog, one at a time. With `stay`, the user is kept on the screen by that text. */
export function useWrite({ stay }: { stay?: string } = {}): Write {
  const navigation = useContext(NavigationContext);
  const [busy, setBusy] = useState(false);
  // State is a drawing too late to stop the second press of a double tap, or a way out.
  const running = useRef(false);
  const mounted = useRef(true);

  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  useEffect(() => {
    if (!stay) return;
    return navigation?.addListener('beforeRemove', (event) => {
      if (!running.current) return;
      event.preventDefault();
      showMessage(stay);
    });
  }, [navigation, stay]);

  return useMemo(() => {
    const inFocus = () => mounted.current && (navigation?.isFocused() ?? true);
    return {
      busy,
      inFocus,
      leave: async (go, afterMs = 0) => {
        if (afterMs > 0) await new Promise((passed) => setTimeout(passed, afterMs));
        if (!inFocus()) return;
        running.current = false;
        go();
      },
      run: async (send, outcomes) => {
        if (running.current) return;
        running.current = true;
        setBusy(true);
        try {
          await settle(send, outcomes);
        } finally {
          running.current = false;
          setBusy(false);
        }
      },
    };
  }, [busy, navigation]);
}

async function settle<T extends WriteAnswer>(
  send: () => Promise<T>,
  { judge = judgeAnswer, ...outcomes }: Outcomes<T>,
): Promise<void> {
  const sent = send();
  // A phone's own requests would wait for ever.
  const result = await withinLimit(SALE_SEND_TIMEOUT_MS, () => sent).then(
    (answer) => ({ answer }),
    (error: unknown) => ({ error }),
  );
  if ('answer' in result) {
    await outcomes[judge(result.answer)](result.answer);
    return;
  }
  const takeLate = (answer: T) => judge(answer) === 'done' && outcomes.late?.(answer);
  sent.then(takeLate, () => {});
  await outcomes.unknown(result.error);
}
