import { type ApiEnvelope, apiErrorText, passingTrouble } from '../../server/envelope';
import { selectAccessControl } from '../../state/accessRights';
import { store } from '../../state/store';
import type { Problem } from '../dialogs/ProblemDialog';
import type { Judge } from './judgeAnswers';

/** Names what was done, if it was: the texts about a lost and about a late answer are made from it. */
export type Happening = `${string} has been ${string}` | `${string} have been ${string}`;

/** What may have happened although no answer tells of it, and where the user sees whether it has. */
interface MayHave {
  /** "The stock has been added" */
  happened: Happening;
  /** "look at the item's stock" */
  look: string;
  /** The right to look there. Whoever lacks it has to ask somebody. */
  right?: string;
}

/** For what the service never does twice: says so, whatever came in place of an answer. */
interface SafeAgain {
  again: string;
}

type Lost = string | Problem | SafeAgain | MayHave;

export const changedNothing = (lost: Lost): lost is Exclude<Lost, MayHave> =>
  typeof lost === 'string' || !('happened' in lost);

type Said = string | Problem | null | undefined;

/** What becomes of a request, in the words of the screen that sends it. */
export interface Outcomes<T> {
  /** For calls with a rule of their own. */
  judge?: Judge<T>;
  /**
   * Takes what was done into the app. The answer may come so late that the user is elsewhere: what this says
   * then gives way to a text that names what was done, lest it be taken for a success of what is there now.
   */
  done: (answer: T) => unknown;
  /** Whether the form still shows what was sent. It may not where fields stay open, or after a late answer. */
  showsSent?: () => boolean;
  /** What to say of a refusal that gives no reason; or deals with the refusal, and gives what is left to say. */
  refused: string | Problem | ((answer: T) => Said | Promise<Said>);
  /** What to say when no answer came; a plain text or problem only for requests that change nothing. */
  lost: Lost;
  /** What the screen does once, when the answer is late or lost: closes a question, say. */
  unclear?: () => unknown;
  /**
   * Reads what shows whether it was done, once the answer is late or lost. Calls the loaders and readings of
   * all that may have changed, which read again by themselves until the service has answered.
   */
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

export const EARLIER_UNANSWERED =
  'An earlier request for the same thing has no answer yet. Please wait for it.';

/** For a form that was changed while it was being saved. */
export const savedWithoutTheRest = ({ happened }: MayHave): string =>
  `${happened.replace(' has been ', ' was ').replace(' have been ', ' were ')}, without what you have typed since.`;

/** What an answer means to somebody who is at something else by now. */
export const answerHasCome = ({ happened }: MayHave): string =>
  `An earlier request has been answered. ${happened}.`;

const HAS_BEEN = /(.*) (has|have) been /;

export const notDone = (happened: Happening): string =>
  `${happened.replace(HAS_BEEN, '$1 $2 not been ')}.`;

export function refusalElsewhere(lost: Lost, { title, text }: Problem): Problem {
  if (changedNothing(lost)) return { title, text };
  return { title, text: `${notDone(lost.happened)} ${text}` };
}

function wayToKnow({ look, right }: MayHave): string {
  if (!right || selectAccessControl(store.getState()).canUserDo(right)) return look;
  return look.replace('look at', 'ask somebody who may see');
}

/** With the status of an answer that told nothing: what came isn't blamed on the line. */
export function lostProblem(lost: Lost, httpStatus?: number): Problem {
  if (!changedNothing(lost)) {
    const look = wayToKnow(lost);
    const happened = lost.happened.replace(HAS_BEEN, '$1 may have been ');
    return noAnswer(`The answer didn't come. ${happened}: ${look} before you try again.`);
  }
  if (typeof lost === 'object' && 'again' in lost) return noAnswer(lost.again);
  const trouble = passingTrouble(httpStatus);
  if (trouble) return problemOf(trouble);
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
