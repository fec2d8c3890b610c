import type { Context } from 'hono';
import { type Env, Refusal } from './answers';
import type { Flag } from './records';

export type Body = Record<string, unknown>;

export const readBody = async (c: Context<Env>): Promise<Body> => {
  const body: unknown = await c.req.json().catch(() => null);
  if (body === null || typeof body !== 'object' || Array.isArray(body)) {
    throw new Refusal(400, 'The request could not be read.');
  }
  return body as Body;
};

/** A text or number as trimmed text; anything else as no text. */
export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';

export const textOrNull = (value: unknown): string | null => textOf(value) || null;

/** The number that a number or numeric text stands for, or null. */
export const numberOf = (value: unknown): number | null => {
  const text = textOf(value);
  const number = Number(text);
  return text !== '' && Number.isFinite(number) ? number : null;
};

export const idOf = (value: unknown): number => {
  const number = numberOf(value);
  return number !== null && Number.isInteger(number) && number > 0 ? number : 0;
};

export const isOn = (value: unknown): boolean =>
  value === true || ['1', 'true'].includes(textOf(value).toLowerCase());

export const flagOf = (value: unknown): Flag => (isOn(value) ? 1 : 0);

/** At least one character before and after the sign, and no blanks. */
export const isEmail = (text: string): boolean => /^[^\s@]+@[^\s@]+$/.test(text);
