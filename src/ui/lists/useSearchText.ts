import { startTransition, useRef, useState } from 'react';

/**
 * The text that a list is searched for. The list follows the typed letters, so that none of them waits for
 * it. Its rows come from `useRowsUnderFinger`, as a press may overtake them.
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
    /** Searches for all that has been typed. Says whether the list was behind. */
    catchUp: () => {
      const behind = typed.current !== text;
      if (behind) searchNow(typed.current);
      return behind;
    },
  };
}
