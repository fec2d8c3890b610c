import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type CellRendererProps, View } from 'react-native';

/** Longer than a slow press lasts. */
export const PRESS_MS = 2_000;

/**
 * The rows of a list that follows a typed search. A press may come while the list still shows what an
 * earlier text found: a row that the whole text finds too then stays under the finger until the press is
 * over. Any other one gives way at once to what the text does find.
 */
export function useRowsUnderFinger<T>(
  found: readonly T[],
  catchUp: () => boolean,
  /** Also for a row beyond the page that is shown. */
  finds: (row: T) => boolean = (row) => found.includes(row),
) {
  const [press, setPress] = useState<{ row: T; rows: readonly T[] } | null>(null);
  // With several columns a row holds several records.
  const pressed: readonly T[] = press ? ([press.row].flat() as T[]) : [];
  const held = pressed.some(finds) ? press : null;
  const rows = held?.rows ?? found;

  useEffect(() => {
    if (!press) return;
    const timer = setTimeout(() => setPress(null), PRESS_MS);
    return () => clearTimeout(timer);
  }, [press]);

  const touch = (row: T) => {
    if (catchUp()) setPress({ row, rows });
  };
  const latest = useRef(touch);
  // Not while drawing: a list that is still being drawn isn't the one under the finger.
  useLayoutEffect(() => {
    latest.current = touch;
  });
  const [Cell] = useState(
    () =>
      function Cell({ item, index: _, cellKey: __, ...cell }: CellRendererProps<T>) {
        return (
          <View
            {...cell}
            onStartShouldSetResponderCapture={() => {
              latest.current(item);
              return false;
            }}
          />
        );
      },
  );
  return { rows, held: held !== null, Cell };
}
