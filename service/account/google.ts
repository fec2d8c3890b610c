/*
 * Lets a person pick an account with a confirmed email and trades that choice for a session, tied
 * together by a PKCE challenge. The redirect page keeps a code for each account, with the caller's
 * challenge, in `world.googleCodes`, and the chosen link carries its code back to the app. The
 * exchange then needs that code and the verifier behind the challenge. A matching pair goes
 * through `challengeFor` before `startSession`, so two-step sign-in applies here too.
 */
import { createHash } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { ownName } from '../access';
import { done, type Env, Refusal } from '../answers';
import { readBody, textOf } from '../input';
import { page } from '../page';
import { newSecret } from './secrets';
import { startSession } from './sessions';
import { challengeFor } from './twoStep';

const PHONE_RETURN_ADDRESS = 'derizizudire://mobile-login/google';

/**
 * A phone comes back through the app's link scheme, which a desktop browser can't follow. A page
 * opened by the app's browser build comes back to that build instead.
 */
const returnAddress = (c: Context<Env>): string =>
  c.req.header('Sec-Fetch-Site') === 'same-origin'
    ? new URL('/mobile-login/google', c.req.url).href
    : PHONE_RETURN_ADDRESS;

export const googleRoutes = new Hono<Env>()
  /** Stands in for Google's own page: pick an account, or turn back. */
  .get('/api/v3/auth/google/redirect', (c) => {
    const codeChallenge = c.req.query('code_challenge') ?? '';
    // Only S256 is taken because the exchange hashes the verifier with SHA-256; a plain challenge
    // wouldn't match there.
    if (!codeChallenge || c.req.query('code_challenge_method') !== 'S256') {
      throw new Refusal(400, 'This sign-in address is not complete.');
    }
    const world = c.get('world');
    const back = returnAddress(c);
    const choices = world.users
      .where((user) => user.emailConfirmed)
      .map((user) => {
        const code = newSecret();
        world.googleCodes.set(code, { userId: user.id, codeChallenge });
        return html`<a class="button" href="${back}?code=${code}"
          >${ownName(user)}<br /><small>${user.email}</small></a
        >`;
      });
    return c.html(
      page(
        'Choose an account',
        html`<p>This page stands in for Google's sign-in.</p>
          ${choices}
          <a class="button" href="${back}?error=access_denied">Cancel</a>`,
      ),
    );
  })
  .post('/api/v3/auth/google/exchange', async (c) => {
    const body = await readBody(c);
    const world = c.get('world');
    const code = textOf(body.code);
    const kept = world.googleCodes.get(code);
    // Deleted before the check, so a code is good for one attempt: a wrong verifier uses it up as
    // well.
    world.googleCodes.delete(code);
    const challenge = createHash('sha256').update(textOf(body.code_verifier)).digest('base64url');
    // An unknown code leaves `kept` undefined, which can't equal the digest, so it meets the same
    // refusal as a wrong verifier.
    const user = kept?.codeChallenge === challenge && world.users.get(kept.userId);
    if (!user) throw new Refusal(422, 'This sign-in link has expired. Please try again.');
    return challengeFor(c, user) ?? done(c, startSession(c, user), 'Signed in');
  });
