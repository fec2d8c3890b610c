import { openInAppBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import type { ReportAnswer } from '../../server/services/payloads';
import { isAccepted, type SentOutcome } from './judgeAnswers';
import { showMessage } from './messages';

type FileAnswer = ApiEnvelope<ReportAnswer>;

/** On phones the file stays open until the user closes it, so nothing waits for it. */
function openFile(address: string, failure: string): void {
  openInAppBrowser(address).catch((error) => {
    logFailure('Could not open the file', error);
    showMessage(failure);
  });
}

/** What becomes of a request for a file that the service makes: an answer without one has come all the same. */
export const fileOutcomes = (log: string, failed: string, lost: string) => ({
  judge: (answer: FileAnswer): SentOutcome =>
    isAccepted(answer) && answer.data?.reportUrl ? 'done' : 'refused',
  done: ({ data }: FileAnswer) => data && openFile(data.reportUrl, lost),
  refused: (answer: FileAnswer): string =>
    isAccepted(answer) ? failed : apiErrorText(answer, failed),
  lost,
  log,
});

const NO_REPORT = 'Failed to generate report. Please try again.';

export function reportOutcomes(log: string) {
  const outcomes = fileOutcomes(log, NO_REPORT, NO_REPORT);
  const done = (answer: FileAnswer) => {
    showMessage('Opening report...');
    outcomes.done(answer);
  };
  return { ...outcomes, done };
}
