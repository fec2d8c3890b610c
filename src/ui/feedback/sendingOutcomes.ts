import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import type { Problem } from '../dialogs/ProblemDialog';
import type { Judge } from './judgeAnswers';

/** What may have happened although no answer tells of it, and where the user sees whether it has. */
interface MayHave {
  /** "The stock may have been added" */
  happened: string;
  /** "look at the item's stock" */
  look: string;
}

type Lost = string | Problem | MayHave;

export const changedNothing = (lost: Lost): lost is string | Problem =>
  typeof lost === 'string' || !('happened' in lost);

type Said = string | Problem | null | undefined;

/** What becomes of a request, in the words of the screen that sends it. */
export interface Outcomes<T> {
  /** For calls with a rule of their own. */
  judge?: Judge<T>;
  /** Takes what was done into the app. The answer may come so late that the user is elsewhere. */
  done: (answer: T) => unknown;
  /** What to say of a refusal that gives no reason; or deals with the refusal, and gives what is left to say. */
  refused: string | Problem | ((answer: T) => Said | Promise<Said>);
  /** What to say when no answer came; a plain text or problem for requests that change nothing. */
  lost: Lost;
  /** Reads anew what shows whether it was done, once the answer is late or lost. */
  lookAgain?: () => unknown;
  /** "Could not add the stock" */
  log: string;
}

const problemOf = (said: string | Problem): Problem =>
  typeof said === 'string' ? { title: 'Error', text: said } : said;

const noAnswer = (text: string): Problem => ({ title: 'No answer', text });

export const STILL_NO_ANSWER = noAnswer(
  "Still no answer. You can leave this screen, but don't enter it again: you will be told what became of it.",
);

export function lostProblem(lost: Lost): Problem {
  if (!changedNothing(lost)) {
    const { happened, look } = lost;
    return noAnswer(`The answer didn't come. ${happened}: ${look} before you try again.`);
  }
  return typeof lost === 'string' ? noAnswer(lost) : lost;
}

export async function refusalProblem<T extends ApiEnvelope>(
  refused: Outcomes<T>['refused'],
  answer: T,
): Promise<Problem | null> {
  if (typeof refused === 'function') {
    const said = await refused(answer);
    return said ? problemOf(said) : null;
  }
  const { title, text } = problemOf(refused);
  return { title, text: apiErrorText(answer, text) };
}
