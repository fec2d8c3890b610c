import { MessageDialog } from './MessageDialog';

export interface Problem {
  title: string;
  text: string;
}

/** For answers that never came or can't be read. */
export const UNKNOWN_PROBLEM: Problem = {
  title: 'Error',
  text: 'An error occurred. Please try again.',
};

/** Tells what went wrong, while there is something to tell. */
export function ProblemDialog({
  problem,
  onClose,
}: {
  problem: Problem | null;
  onClose: () => void;
}) {
  return problem ? <MessageDialog visible {...problem} onClose={onClose} /> : null;
}
