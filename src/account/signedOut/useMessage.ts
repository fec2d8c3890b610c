import { useState } from 'react';
import type { ApiEnvelope } from '../../server/envelope';

/** How the sign-in screens show a refusal: the message over the first entry of a list of texts. */
export function refusalTexts({ message, errors }: ApiEnvelope): [title: string, text: string] {
  const first: unknown = Array.isArray(errors) ? errors[0] : '';
  return [message ?? '', typeof first === 'string' ? first : ''];
}

/** The one message dialog of a screen. Its texts stay while it fades away. */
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
