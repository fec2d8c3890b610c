/**
 * How a store's settings are read. A flag comes as a number, a text or a boolean, and each has its own
 * rule for a missing value.
 */

const readsAs = (value: unknown, texts: string[]): boolean =>
  typeof value === 'string' && texts.includes(value.trim().toLowerCase());

/** On unless switched off. */
export const allowsNegativeStock = (flag: unknown): boolean =>
  !(flag === 0 || flag === false || readsAs(flag, ['0', 'false']));

/** Off unless switched on. */
const isSwitchedOn = (flag: unknown): boolean =>
  flag === 1 || flag === true || readsAs(flag, ['1', 'true']);

export const requiresShiftToSell = isSwitchedOn;
/** Whether assistants enter a code from their e-mail before the store opens. */
export const requiresAssistantCode = isSwitchedOn;

export const DEFAULT_CLOSE_TIME = '23:00';
export const CLOSE_TIME_ERROR = 'Enter the close time as HH:MM, for example 23:00.';

export const isCloseTime = (text: string): boolean => /^([01]\d|2[0-3]):[0-5]\d$/.test(text);

/** What is sent to the service: null turns the automatic close off. */
export const closeTimeValue = (on: boolean, time: string): string | null =>
  on ? time.trim() : null;

/** Shapes the time while it is typed: "2330" becomes "23:30". */
export function typedCloseTime(typed: string): string {
  const text = typed.replace(/[^0-9:]/g, '');
  const colon = text.indexOf(':');
  if (colon >= 0) {
    const minutes = text.slice(colon + 1).replaceAll(':', '');
    return `${text.slice(0, Math.min(colon, 2))}:${minutes.slice(0, 2)}`;
  }
  return text.length > 2 ? `${text.slice(0, 2)}:${text.slice(2, 4)}` : text;
}
