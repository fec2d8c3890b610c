import { showMessage } from '../ui';

/** Tells how something ended, at the foot of the app. */
export const say = (text: string, ms = 4000): void => showMessage(text, { ms, action: 'OK' });
