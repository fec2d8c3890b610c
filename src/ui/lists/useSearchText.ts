import { startTransition, useRef, useState } from 'react';

/**
 * The text that a list is searched for. The list follows the typed letters, so that none of them waits for
 * it; only a touch does, as it must meet the rows that all of the typed text finds.
 */
export function useSearchText(onChange?: (text: string) => void) {
  const [text, setText] = useState('');
  const typed = useRef('');
  const searchNow = (next: string) => {
    typed.current = next;
    setText(next);
    onChange?.(next);
  };
  return {
    text,
    search: (next: string) => startTransition(() => searchNow(next)),
    searchNow,
    /** For the view that holds the list. */
    touches: {
      onStartShouldSetResponderCapture: () => {
        if (typed.current !== text) searchNow(typed.current);
        return false;
      },
    },
  };
}
