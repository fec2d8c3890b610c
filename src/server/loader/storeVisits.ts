export interface StoreVisits {
  next(): void;
  /** Gives a test that stays true as long as no new visit has started. */
  ask(): () => boolean;
}

/** Counts the visits to stores, so that an answer asked for in an earlier one can be told apart. */
export function storeVisits(): StoreVisits {
  let visit = 0;
  return {
    next() {
      visit += 1;
    },
    ask() {
      const asked = visit;
      return () => asked === visit;
    },
  };
}
