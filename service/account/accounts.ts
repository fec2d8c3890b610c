/*
 * Runs the life of an account: registering, confirming the email, signing in and out, and
 * resetting a forgotten password. Registering opens no session; login does so only once the email
 * is confirmed, and `challengeFor` may put another step before it. A reset goes through a mailed
 * code kept under `resetKey`, which is checked on its own and then again with the new password.
 * Answers to requests for a link or code are worded so that they don't tell whether the account
 * exists.
 */
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { signedIn } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { isEmail, readBody, textOf } from '../input';
import { sendMail } from '../mail';
import { page } from '../page';
import type { User } from '../records';
import { checkCode, forgetCode, sendCode } from './codes';
import { hashPassword, newSecret, passwordMatches } from './secrets';
import { endSessions, startSession, userAnswer } from './sessions';
import { challengeFor } from './twoStep';

const userByEmail = (c: Context<Env>, email: unknown): User | undefined => {
  // Registration stores addresses in lower case, so only the typed one has to be lowered here.
  // Storing one with capitals would make its account impossible to find.
  const wanted = textOf(email).toLowerCase();
  return c.get('world').users.find((user) => user.email === wanted);
};

const passwordOf = (value: unknown): string => {
  const password = typeof value === 'string' ? value : '';
  // A value that is not a string ends up too short and is refused here. `passwords` fails for want
  // of a digit, `password1` passes. Only a to z count as letters, in either case.
  if (password.length < 8 || !/[a-z]/i.test(password) || !/\d/.test(password)) {
    throw new Refusal(422, 'Choose another password', {
      errors: ['Use at least 8 characters with a letter and a number.'],
    });
  }
  return password;
};

const sendConfirmation = (c: Context<Env>, user: User): void => {
  const secret = newSecret();
  // The link carries only the secret; this entry is what leads the confirm route back to the user.
  c.get('world').confirmations.set(secret, user.id);
  sendMail(c, {
    to: user.email,
    subject: 'Confirm your email',
    text: 'Open the link to confirm your email, then sign in.',
    link: `/practice/confirm/${secret}`,
  });
};

/**
 * The prefix keeps a reset code apart from codes that the shared `codes` map holds for the same
 * user under other keys.
 */
const resetKey = (user: User): string => `reset:${user.id}`;

/** The account whose reset code was typed; an unknown address looks like a wrong code. */
const userWithResetCode = (c: Context<Env>, email: unknown, code: unknown): User => {
  const user = userByEmail(c, email);
  if (!user) throw new Refusal(422, 'This code has run out. Ask for a new one.');
  checkCode(c, resetKey(user), code);
  return user;
};

export const accountRoutes = new Hono<Env>()
  .post('/api/v3/auth/register', async (c) => {
    const body = await readBody(c);
    const email = textOf(body.email).toLowerCase();
    refuseUnless(
      textOf(body.firstName) && textOf(body.lastName),
      422,
      'Enter your first and last name.',
    );
    refuseUnless(isEmail(email), 422, 'Enter a valid email address.');
    refuseUnless(!userByEmail(c, email), 422, 'An account with this email exists already.');
    // A weak password throws here, before `add`, so a refused registration leaves no account
    // behind.
    const passwordHash = hashPassword(passwordOf(body.password));
    const user = c.get('world').users.add((id) => ({
      id,
      firstName: textOf(body.firstName),
      lastName: textOf(body.lastName),
      phone: textOf(body.phone),
      email,
      passwordHash,
      emailConfirmed: false,
      twoStep: false,
      trustedDevices: [],
      avatar: null,
      createdAt: timeText(),
    }));
    sendConfirmation(c, user);
    return done(
      c,
      { emailVerificationRequired: true, email },
      'Account created. Check your email to confirm it, then sign in.',
    );
  })
  .post('/api/v3/auth/email/resend', async (c) => {
    const user = userByEmail(c, (await readBody(c)).email);
    if (user && !user.emailConfirmed) sendConfirmation(c, user);
    return done(c, {}, 'If that account exists and is not confirmed yet, we have sent a new link.');
  })
  .get('/practice/confirm/:secret', (c) => {
    const world = c.get('world');
    // An unknown secret falls back to id 0, so this relies on no user having that id.
    const user = world.users.get(world.confirmations.get(c.req.param('secret')) ?? 0);
    if (user) user.emailConfirmed = true;
    const text = user ? 'Your email is confirmed. You can sign in now.' : 'This link has run out.';
    return c.html(page('Confirm your email', html`<p>${text}</p>`));
  })
  .post('/api/v3/auth/login', async (c) => {
    const body = await readBody(c);
    const user = userByEmail(c, body.email);
    // An unknown address and a wrong password get the same answer. The type check keeps anything
    // but a string away from `passwordMatches`.
    if (
      !user ||
      typeof body.password !== 'string' ||
      !passwordMatches(body.password, user.passwordHash)
    ) {
      throw new Refusal(401, 'Could not sign you in', {
        errors: ['The email or password is wrong.'],
      });
    }
    // Placed after the password check, so only someone who knows the password learns that the
    // email is unconfirmed.
    if (!user.emailConfirmed) {
      throw new Refusal(403, 'Confirm your email before you sign in. We sent you a link.', {
        errorCode: 'email_not_verified',
      });
    }
    return challengeFor(c, user) ?? done(c, startSession(c, user), 'Signed in');
  })
  .get('/api/v3/auth/me', signedIn, (c) => done(c, { user: userAnswer(c.get('user')) }))
  .post('/api/v3/auth/logout', signedIn, (c) => {
    // Compares the session object itself, so the user's sessions on other devices don't match.
    endSessions(c, (session) => session === c.get('session'));
    return done(c, {}, 'Signed out');
  })
  .post('/api/v3/auth/reset-password/request-code', async (c) => {
    const user = userByEmail(c, (await readBody(c)).email);
    if (user) {
      // With the old entry gone, `sendCode` finds no recent code and does not refuse with a 429,
      // which would set a known address apart from an unknown one.
      forgetCode(c, resetKey(user));
      sendCode(c, resetKey(user), user, 'Reset your password');
    }
    return done(c, {}, 'If that account exists, we have sent a code.');
  })
  .post('/api/v3/auth/reset-password/verify-code', async (c) => {
    const body = await readBody(c);
    // A right code is not used up by this check, so the same one can be sent again with the new
    // password.
    userWithResetCode(c, body.email, body.resetCode);
    return done(c);
  })
  .post('/api/v3/auth/reset-password/change-password', async (c) => {
    const body = await readBody(c);
    const user = userWithResetCode(c, body.email, body.resetCode);
    // A weak password throws before `forgetCode` below, so the user can try another password with
    // the same code.
    user.passwordHash = hashPassword(passwordOf(body.password));
    // The code reached the mailbox, which is all that a confirmation link proves.
    user.emailConfirmed = true;
    forgetCode(c, resetKey(user));
    // Must come before `startSession`: the new session has the same user id and would be ended
    // along with the old ones.
    endSessions(c, (session) => session.userId === user.id);
    return done(c, startSession(c, user), 'Password changed');
  });
