import { logFailure } from '../platform/log';
import { type ApiEnvelope, apiErrorText } from '../server/envelope';
import { showMessage } from '../ui';

interface FailureTexts {
  /** Said when the service gives no reason of its own. */
  refused: string;
  /** The same as for a refusal when left out. */
  unknown?: string;
  log: string;
  /** Leaves out the service's own reason for a refusal. */
  hidesReason?: boolean;
}

/** Tells the user what became of a write about an assistant, in that write's own words. */
export const tellFailure = ({ refused, unknown = refused, log, hidesReason }: FailureTexts) => ({
  refused: (answer: ApiEnvelope) =>
    showMessage(hidesReason ? refused : apiErrorText(answer, refused)),
  unknown: (error: unknown) => {
    logFailure(log, error);
    showMessage(unknown);
  },
});
