import type { RecordId } from '../../state/ids';

/** Keeps the answer to an earlier question from replacing the answer to a later one of the same store. */
export function answerOrder() {
  let asked = 0;
  const latestAnswered = new Map<string, number>();
  return {
    /** Notes a question. Its test, made once the answer is there, tells whether that still counts. */
    ask(storeId: RecordId) {
      asked += 1;
      const question = asked;
      const store = String(storeId);
      return () => {
        const latest = Math.max(question, latestAnswered.get(store) ?? 0);
        latestAnswered.set(store, latest);
        return latest === question;
      };
    },
  };
}
