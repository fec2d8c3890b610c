import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useRef, useState } from 'react';

type Answer = { success?: boolean; httpStatus?: number };

/** An answer without `success` counts by its status, so that an error page is never a success. */
export const isAccepted = ({ success, httpStatus }: Answer): boolean =>
  success ?? (httpStatus !== undefined && httpStatus >= 200 && httpStatus < 300);

type Outcomes<T> = {
  done: (answer: T) => unknown;
  /** The service said no. */
  refused: (answer: T) => unknown;
  /** Nothing readable came back: the service may or may not have done it. */
  noAnswer: (error: unknown) => unknown;
  /** What counts as done, where a call has a rule of its own. */
  accepted?: (answer: T) => boolean;
};

type Write = {
  /** True from the press until the outcome has been dealt with. */
  busy: boolean;
  /** Sends once; a press while a send is under way is dropped. */
  run: <T extends Answer>(send: () => Promise<T>, outcomes: Outcomes<T>) => Promise<void>;
  /** Whether the user still looks at this screen; ask before going back or opening another one. */
  inFocus: () => boolean;
};

/** Runs the writes of a screen or dialog, one at a time. */
export function useWrite(): Write {
  const navigation = useContext(NavigationContext);
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const mounted = useRef(true);

  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  return useMemo(
    () => ({
      busy,
      inFocus: () => mounted.current && (navigation?.isFocused() ?? true),
      run: async (send, outcomes) => {
        // State is a drawing too late to stop the second press of a double tap.
        if (running.current) return;
        running.current = true;
        setBusy(true);
        try {
          const result = await settle(send);
          if ('error' in result) await outcomes.noAnswer(result.error);
          else if ((outcomes.accepted ?? isAccepted)(result.answer)) {
            await outcomes.done(result.answer);
          } else await outcomes.refused(result.answer);
        } finally {
          running.current = false;
          setBusy(false);
        }
      },
    }),
    [busy, navigation],
  );
}

async function settle<T>(send: () => Promise<T>): Promise<{ answer: T } | { error: unknown }> {
  try {
    return { answer: await send() };
  } catch (error) {
    return { error };
  }
}
