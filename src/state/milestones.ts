/** Tells whether an answer was asked for before the latest of some events: then it is out of date. */
export function milestones() {
  let passed = 0;
  return {
    pass() {
      passed += 1;
    },
    /** Gives a test that stays true until the next one is passed. */
    ask() {
      const asked = passed;
      return () => asked === passed;
    },
  };
}

/** Each opening and leaving of a store. */
export const storeVisits = milestones();
/** Each change that the user of this phone makes to a shift, late sales that reach it included. */
export const shiftChanges = milestones();
