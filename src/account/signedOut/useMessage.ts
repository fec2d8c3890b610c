import { useState } from 'react';
import type { ApiEnvelope } from '../../server/envelope';
import type { Problem } from '../../ui';

/** How the sign-in screens show a refusal: the message over the first entry of a list of texts. */
export function refusalProblem({ message, errors }: ApiEnvelope): Problem {
  const first: unknown = Array.isArray(errors) ? errors[0] : '';
  return { title: message ?? '', text: typeof first === 'string' ? first : '' };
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
