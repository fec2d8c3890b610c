import { startTransition, useRef, useState } from 'react';
import type { FlatList } from 'react-native';

/**
 * The text that a list is searched for. The list follows the typed letters, so that none of them waits for
 * it. Its rows come from `useRowsUnderFinger`, as a press may overtake them.
 */
export function useSearchText(onChange?: (text: string) => void) {
  const [text, setText] = useState('');
  const typed = useRef('');
  const list = useRef<FlatList>(null);
  const searchNow = (next: string) => {
    typed.current = next;
    setText(next);
    onChange?.(next);
  };
  return {
    text,
    search: (next: string) => {
      list.current?.scrollToOffset({ offset: 0, animated: false });
      startTransition(() => searchNow(next));
    },
    /** For the list that is to show each search from its first hit on. */
    list,
    searchNow,
    /** Searches for all that has been typed. Says whether the list was behind. */
    catchUp: () => {
      const behind = typed.current !== text;
      if (behind) searchNow(typed.current);
      return behind;
    },
  };
}
