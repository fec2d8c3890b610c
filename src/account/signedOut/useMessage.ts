import { useState } from 'react';
import { type ApiEnvelope, firstErrorText, passingTrouble } from '../../server/envelope';
import { type Problem, UNKNOWN_PROBLEM } from '../../ui';

/** No answer has come, or a network's own page in its place. */
export const NETWORK_ERROR: Problem = {
  title: 'Network Error',
  text: 'Please check your connection',
};

/** How the sign-in screens show a refusal: the service's message over its first reason, or over what helps. */
export function refusalProblem({ message, errors, httpStatus }: ApiEnvelope): Problem {
  const text = firstErrorText(errors) ?? passingTrouble(httpStatus);
  if (message) return { title: message, text: text ?? '' };
  return text ? { title: UNKNOWN_PROBLEM.title, text } : UNKNOWN_PROBLEM;
}

/** A message that a screen shows beside the problems of what it sends. Its texts stay while it fades away. */
export function useMessage() {
  const [dialog, setDialog] = useState({ visible: false, title: '', text: '' });
  return {
    ...dialog,
    tell: (title: string, text = '') => setDialog({ visible: true, title, text }),
    /** Leaves a dialog that was closed meanwhile closed. */
    change: (texts: { title?: string; text: string }) =>
      setDialog((shown) => ({ ...shown, ...texts })),
    close: () => setDialog((shown) => ({ ...shown, visible: false })),
  };
}
