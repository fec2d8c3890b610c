import type { RecordId } from '../../state/ids';

interface Question {
  /** A later question has been answered, so what comes of this one is out of date. */
  isOvertaken: () => boolean;
  /** Called when the service has answered this one; gives whether that still counts. */
  answered: () => boolean;
}

/** For one kind of question: an answer that took long must not replace the one to a later question. */
export function answersInOrder(): (storeId?: RecordId) => Question {
  const latestAnswered = new Map<string, number>();
  let asked = 0;

  return (storeId) => {
    asked += 1;
    const number = asked;
    const place = String(storeId);
    const isOvertaken = () => (latestAnswered.get(place) ?? 0) > number;
    return {
      isOvertaken,
      answered: () => {
        if (isOvertaken()) return false;
        latestAnswered.set(place, number);
        return true;
      },
    };
  };
}
