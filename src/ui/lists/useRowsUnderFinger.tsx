import { useEffect, useRef, useState } from 'react';
import { type CellRendererProps, View } from 'react-native';

/** A finger that stays longer doesn't tap. */
const TAP_MS = 500;

/**
 * The rows of a list that follows a typed search. A press may come while the list still shows what an
 * earlier text found: a row that the whole text finds too then stays under the finger until the tap is
 * over. Any other one gives way at once to what the text does find.
 */
export function useRowsUnderFinger<T>(found: readonly T[], catchUp: () => boolean) {
  const [press, setPress] = useState<{ row: T; rows: readonly T[] } | null>(null);
  // With several columns a row holds several records.
  const pressed: readonly unknown[] = Array.isArray(press?.row) ? press.row : [press?.row];
  const held = found.some((record) => pressed.includes(record)) ? press : null;
  const rows = held?.rows ?? found;

  useEffect(() => {
    if (!press) return;
    const timer = setTimeout(() => setPress(null), TAP_MS);
    return () => clearTimeout(timer);
  }, [press]);

  const touch = (row: T) => {
    if (catchUp()) setPress({ row, rows });
  };
  const latest = useRef(touch);
  latest.current = touch;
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
