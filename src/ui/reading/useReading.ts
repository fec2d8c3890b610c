import { useCallback, useRef, useState } from 'react';
import { logFailure } from '../../platform/log';
import { isFinal } from '../../server/envelope';
import { readingErrorText } from './answers';
import { useKeeper } from './useKeeper';

interface Settings<T> {
  /** Names what is asked for: another text asks anew; null asks nothing more, but takes what was asked. */
  question: string | null;
  /** Asks the service; `readData` turns its refusals into texts. */
  read: () => Promise<T>;
  /** For the log: "Could not load the shift". */
  failure: string;
  /** Asks each time the user comes back to the screen, and not only when what shows may be old. */
  onFocus?: boolean;
  /** `read` calls a loader of the app, which reads again by itself. */
  byLoader?: boolean;
}

interface Reading<T> {
  /** The last answer; it stays while a newer one is awaited, and when that one fails. */
  data: T | null;
  error: string | null;
  loading: boolean;
  reload: () => Promise<void>;
  /** Puts in place what a write of this screen gave back. An answer still on its way won't undo it. */
  replace: (data: T) => void;
}

/**
 * What a screen reads for itself, until the service has answered. Only the answer to its latest question
 * counts.
 */
export function useReading<T>({
  question,
  read,
  failure,
  onFocus,
  byLoader,
}: Settings<T>): Reading<T> {
  const [state, setState] = useState<Pick<Reading<T>, 'data' | 'error' | 'loading'>>({
    data: null,
    error: null,
    loading: question !== null,
  });
  const latest = useRef(0);
  const settings = useRef({ read, failure });
  settings.current = { read, failure };

  const keep = useKeeper({
    question,
    start: () => reload(),
    // What shows stays as it is until there is something else to show.
    again: () => ask(true),
    onFocus,
    byLoader,
  });
  const ask = useCallback(
    async (isUnasked = false) => {
      latest.current += 1;
      const number = latest.current;
      const now = settings.current;
      try {
        const data = await keep(now.read);
        if (number === latest.current) setState({ data, error: null, loading: false });
      } catch (error) {
        logFailure(now.failure, error);
        if (isUnasked && !isFinal(error)) return;
        if (number === latest.current)
          setState((before) => ({ ...before, error: readingErrorText(error), loading: false }));
      }
    },
    [keep],
  );
  const reload = useCallback(() => {
    setState((before) => ({ ...before, error: null, loading: true }));
    return ask();
  }, [ask]);

  const replace = useCallback((data: T) => {
    latest.current += 1;
    setState({ data, error: null, loading: false });
  }, []);

  return { ...state, reload, replace };
}
