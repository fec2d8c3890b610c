/*
 * Keeps at most one mailed code per key in the world's `codes` map, with its sending time and the
 * tries left. `sendCode` replaces the entry, `checkCode` tests against it and counts failures, and
 * `forgetCode` removes it. Callers choose the key and must forget the code once it has served.
 */
import type { Context } from 'hono';
import { type Env, Refusal } from '../answers';
import { MINUTE } from '../clock';
import { textOf } from '../input';
import { sendMail } from '../mail';
import type { User } from '../records';
import { sixDigits } from './secrets';

const RESEND_SECONDS = 60;
export const CODE_LIFE = 10 * MINUTE;
const TRIES = 5;

/** E-mails a six-digit code kept under `key`; refused while the last one is less than a minute old. */
export const sendCode = (c: Context<Env>, key: string, user: User, purpose: string) => {
  const { codes } = c.get('world');
  const sent = { sentTo: user.email, resendAfterSeconds: RESEND_SECONDS };
  // A code sent 12.5 seconds ago leaves 47.5, rounded up to 48. Without an earlier code `sentAt`
  // counts as 0, which makes the result far below zero.
  const secondsLeft = Math.ceil(
    RESEND_SECONDS - (Date.now() - (codes.get(key)?.sentAt ?? 0)) / 1000,
  );
  if (secondsLeft > 0) {
    throw new Refusal(429, 'We sent a code a moment ago. Wait before asking for a new one.', {
      errorCode: 'code_resend_wait',
      retryAfterSeconds: secondsLeft,
      data: { ...sent, resendAfterSeconds: secondsLeft },
    });
  }
  const code = sixDigits();
  codes.set(key, { code, sentAt: Date.now(), triesLeft: TRIES });
  sendMail(c, {
    to: user.email,
    subject: purpose,
    text: `Your code is ${code}. It works for 10 minutes.`,
  });
  return sent;
};

/** Refuses a wrong, old or worn-out code. A right one stays valid until `forgetCode`. */
export const checkCode = (c: Context<Env>, key: string, typed: unknown): void => {
  const kept = c.get('world').codes.get(key);
  if (!kept || Date.now() - kept.sentAt > CODE_LIFE) {
    throw new Refusal(422, 'This code has run out. Ask for a new one.');
  }
  // Tested before the code is compared, so after five wrong codes even the right one is refused
  // until a new code resets the count.
  if (kept.triesLeft === 0) {
    throw new Refusal(422, 'Too many wrong codes. Ask for a new one.', {
      errorCode: 'code_locked',
    });
  }
  if (kept.code !== textOf(typed)) {
    kept.triesLeft -= 1;
    throw new Refusal(422, 'That code is not right. Check the newest email.');
  }
};

export const forgetCode = (c: Context<Env>, key: string): void => {
  c.get('world').codes.delete(key);
};
