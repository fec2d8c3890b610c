import { useEffect, useReducer } from 'react';
import { onForeground } from '../../platform/appState';
import { type CalendarDay, dayNow, isSameDay } from '../../state/calendar';

const MINUTE_MS = 60_000;

const keepOrReplace = (shown: CalendarDay): CalendarDay => {
  const now = dayNow();
  return isSameDay(now, shown) ? shown : now;
};

/** The present day. What shows it is drawn again when the next one begins. */
export function useToday(): CalendarDay {
  const [today, follow] = useReducer(keepOrReplace, undefined, dayNow);
  if (keepOrReplace(today) !== today) follow();
  useEffect(() => {
    const timer = setInterval(follow, MINUTE_MS);
    // Timers rest while the phone sleeps.
    const stopListening = onForeground(follow);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, []);
  return today;
}
