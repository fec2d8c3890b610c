import { useRef } from 'react';

/** A value that stands still while `held`: a saved cart empties a moment before its screen closes. */
export function useHeld<T>(value: T, held: boolean): T {
  const last = useRef(value);
  if (!held) last.current = value;
  return last.current;
}
