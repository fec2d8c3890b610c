/*
 * Runs the update check and passes each answer on, together with whether the popup should show.
 * The closure holds the time of the last answer and a flag that drops a call made while another
 * check runs.
 */
import type { UpdateDecision } from '../state/records/updateDecision';
import { shouldRecheck, shouldShowPopup } from './decideUpdate';

interface UpdateWatchParts {
  check: () => Promise<UpdateDecision | null>;
  getSnoozedUntil: () => Promise<number | null>;
  /** Told of every check that answered. */
  onDecision: (decision: UpdateDecision, showPopup: boolean) => void;
  clock?: () => number;
}

/** Runs one update check at a time, and remembers when the last one answered. */
export function createUpdateWatch({
  check,
  getSnoozedUntil,
  onDecision,
  clock = Date.now,
}: UpdateWatchParts) {
  let lastAnsweredAt: number | null = null;
  let checking = false;

  async function checkNow(): Promise<void> {
    if (checking) return;
    checking = true;
    try {
      const decision = await check();
      if (!decision) return;
      // Set after the null check, so a check without an answer stays due at the next checkWhenDue.
      lastAnsweredAt = clock();
      onDecision(decision, shouldShowPopup(decision, await getSnoozedUntil(), clock()));
    } finally {
      checking = false;
    }
  }

  return {
    checkNow,
    async checkWhenDue(): Promise<void> {
      if (shouldRecheck(lastAnsweredAt, clock())) await checkNow();
    },
  };
}
