import { showMessage } from '../ui';

/** Tells how something ended, at the foot of the app. */
export const say = (text: string, ms = 4000) => showMessage(text, { ms, action: 'OK' });
