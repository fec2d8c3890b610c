import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** Hurried thumbs tap twice. The second tap comes within this time, a tap that is meant comes later. */
const DOUBLE_TAP_MS = 300;
/** Whoever taps a busy button goes on tapping. Who has seen what took its place pauses for longer. */
const IMPATIENT_TAP_MS = 1500;
/** Taps that go on without a look come faster than this. A slower one is meant, though the last did nothing. */
const HURRIED_TAP_MS = 700;
/** The width of a thumb. */
const SAME_PLACE = 48;

const DEAF = { pointerEvents: 'none' } as const;

/**
 * The style of what opens under the finger: deaf until a double tap on the button that opened it is
 * over. Otherwise the second tap would press whatever happens to lie there.
 */
export function useDoubleTapGuard(open = true): typeof DEAF | null {
  const [listens, setListens] = useState(false);
  useEffect(() => {
    if (!open) return;
    const timer = setTimeout(() => setListens(true), DOUBLE_TAP_MS);
    return () => {
      clearTimeout(timer);
      setListens(false);
    };
  }, [open]);
  return listens ? null : DEAF;
}

let inVain = { until: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

const tappedInVain = (pause: number) => ({
  onStartShouldSetResponderCapture({ nativeEvent }: GestureResponderEvent): false {
    const { pageX: x, pageY: y } = nativeEvent;
    inVain = { until: performance.now() + pause, x, y };
    return false;
  },
});

/** For a button while it is busy. */
export const BUSY = tappedInVain(IMPATIENT_TAP_MS);

/** For the view around a deaf one, where a third tap would record something: it is dropped as well. */
export const DEAF_TO_MORE = tappedInVain(HURRIED_TAP_MS);

/**
 * Drops what is one more of the taps that began on a busy button or a deaf view. They are meant for what was there
 * before, and not for what lies there by now: the next step, or the same button after a lost answer.
 */
export const unlessInVain =
  (press: (event: GestureResponderEvent) => void) =>
  (event: GestureResponderEvent): void => {
    const now = performance.now();
    if (now < inVain.until && isSamePlace(event))
      inVain.until = Math.max(inVain.until, now + HURRIED_TAP_MS);
    else press(event);
  };

/** Keys and screen readers press without a place. */
const isSamePlace = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean =>
  Math.hypot(pageX - inVain.x, pageY - inVain.y) < SAME_PLACE;

/**
 * The same for the dark around a dialog, which lies under every finger: a warning would be gone unread. It takes a
 * pause, as whoever reads it makes one.
 */
export const unlessHurried = (close: () => void) => (): void => {
  const now = performance.now();
  if (now < inVain.until) inVain.until = now + IMPATIENT_TAP_MS;
  else close();
};

/** For a button that another one takes the place of once pressed, as in a list that closes its gaps. */
export function ignoringDoubleTaps<Args extends unknown[]>(press: (...args: Args) => void) {
  let pressedAt = Number.NEGATIVE_INFINITY;
  return (...args: Args): void => {
    const now = performance.now();
    if (now - pressedAt < DOUBLE_TAP_MS) return;
    pressedAt = now;
    press(...args);
  };
}
