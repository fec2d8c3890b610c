import { dayNow, isSameDay } from '../../state/calendar';
import { useReading, useToday } from '../../ui';

type Reading<T> = Parameters<typeof useReading<T>>[0];

/** As `useReading`, for figures that end today: those that were asked for on another day never show. */
export function useReadingOfToday<T>({ read, ...reading }: Reading<T>) {
  const today = useToday();
  const { data, error } = useReading({
    ...reading,
    read: async () => ({ askedOn: dayNow(), figures: await read() }),
  });
  return { data: data && isSameDay(data.askedOn, today) ? data.figures : null, error };
}
