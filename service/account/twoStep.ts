/*
 * Puts an emailed code between the first sign-in step and a session, and lets users switch that on
 * or off. `challengeFor` records a challenge and sends its code; the verify route turns both into
 * a session and trusts the device, while resend sends a code for the same challenge. Changing the
 * setting works alike: one request asks for a code, the next spends it.
 */
import { type Context, Hono } from 'hono';
import { deviceOf, signedIn } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { readBody, textOf } from '../input';
import type { User } from '../records';
import { CODE_LIFE, checkCode, forgetCode, sendCode } from './codes';
import { newSecret } from './secrets';
import { startSession } from './sessions';

const signInKey = (challengeId: string): string => `sign-in:${challengeId}`;
/**
 * The action is part of the key, so a code asked for under `two-step:enable:7` isn't the one
 * looked up when user 7 turns the setting off.
 */
const changeKey = (user: User, action: string): string => `two-step:${action}:${user.id}`;

/** The answer that asks for a second step, or null when this device needs none. */
export const challengeFor = (c: Context<Env>, user: User): Response | null => {
  const device = deviceOf(c.req);
  // A request without a device id can't be matched to a trusted device, so with two-step on it is
  // challenged each time.
  if (!user.twoStep || (device && user.trustedDevices.includes(device))) return null;
  const challengeId = newSecret();
  c.get('world').challenges.set(challengeId, user.id);
  const sent = sendCode(c, signInKey(challengeId), user, 'Your sign-in code');
  // `expiresAt` comes after the spread, so it wins over a field of that name in `sent`.
  return c.json(
    {
      success: false,
      message: 'Enter the code from your email.',
      data: null,
      errors: [],
      errorCode: 'two_factor_required',
      challengeId,
      ...sent,
      expiresAt: new Date(Date.now() + CODE_LIFE).toISOString(),
    },
    401,
  );
};

const challengedUser = (c: Context<Env>, challengeId: string): User => {
  const world = c.get('world');
  // An unknown challenge falls back to id 0, so the refusal below relies on no user having that
  // id.
  const user = world.users.get(world.challenges.get(challengeId) ?? 0);
  if (!user) {
    throw new Refusal(422, 'This sign-in has run out. Sign in again.', {
      errorCode: 'challenge_invalid',
    });
  }
  return user;
};

export const twoStepRoutes = new Hono<Env>()
  .post('/api/v3/auth/two-factor/verify', async (c) => {
    const body = await readBody(c);
    const challengeId = textOf(body.challengeId);
    const user = challengedUser(c, challengeId);
    checkCode(c, signInKey(challengeId), body.code);
    // Code and challenge both go before the session starts, so the pair can't open a second one.
    forgetCode(c, signInKey(challengeId));
    c.get('world').challenges.delete(challengeId);
    const device = deviceOf(c.req);
    if (device) user.trustedDevices.push(device);
    return done(c, startSession(c, user), 'Signed in');
  })
  .post('/api/v3/auth/two-factor/resend', async (c) => {
    const challengeId = textOf((await readBody(c)).challengeId);
    const user = challengedUser(c, challengeId);
    return done(c, sendCode(c, signInKey(challengeId), user, 'Your sign-in code'));
  })
  .get('/api/v3/user/two-factor', signedIn, (c) => done(c, { enabled: c.get('user').twoStep }))
  .post('/api/v3/user/two-factor/request-code', signedIn, async (c) => {
    const action = textOf((await readBody(c)).action);
    refuseUnless(action === 'enable' || action === 'disable', 422, 'Choose what to change.');
    const purpose = action === 'enable' ? 'Turn on two-step sign-in' : 'Turn off two-step sign-in';
    return done(c, sendCode(c, changeKey(c.get('user'), action), c.get('user'), purpose));
  })
  .post('/api/v3/user/two-factor/:action{enable|disable}', signedIn, async (c) => {
    const user = c.get('user');
    const key = changeKey(user, c.req.param('action'));
    checkCode(c, key, (await readBody(c)).code);
    forgetCode(c, key);
    user.twoStep = c.req.param('action') === 'enable';
    // Emptied on either change, so once the setting is on again, each device has to pass a code
    // before it is trusted.
    user.trustedDevices = [];
    return done(c, { enabled: user.twoStep });
  });
