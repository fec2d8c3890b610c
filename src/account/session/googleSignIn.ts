import { deleteSecureItem, getSecureItem, setSecureItem } from '../../platform/secureStore';
import { BASE_URL_V3 } from '../../server/address';
import { passingTrouble } from '../../server/envelope';
import type { TwoFactorChallenge } from '../../state/records';
import { isOkAnswer, twoFactorChallengeFrom } from '../emailCodes/codeRules';
import { accountRequest, SIGN_IN_LIMIT_MS } from './accountRequest';
import { createCodeChallenge, createCodeVerifier } from './pkce';

/** Where the service sends the browser at the end, with a `code` or an `error`. */
export const GOOGLE_RETURN_URL = 'derizizudire://mobile-login/google';

const VERIFIER_KEY = 'googlePkceVerifier';

type GoogleResult =
  { kind: 'token'; accessToken: string } | { kind: 'two-factor'; challenge: TwoFactorChallenge };

/** Carries a text for the user, unlike the errors of a request that got no answer. */
export class GoogleSignInRefused extends Error {}

/** The address to open in the browser. */
export async function startGoogleLogin(): Promise<string> {
  const verifier = await createCodeVerifier();
  await setSecureItem(VERIFIER_KEY, verifier);
  const challenge = encodeURIComponent(await createCodeChallenge(verifier));
  return `${BASE_URL_V3}/auth/google/redirect?client=mobile&code_challenge=${challenge}&code_challenge_method=S256`;
}

/** The `code` and `error` of a return address. Fails on an escape that can't be decoded. */
export function readReturnUrl(address: string): { code?: string; error?: string } {
  const start = address.indexOf('?');
  const query = start < 0 ? '' : (address.slice(start + 1).split('#')[0] ?? '');
  const values = new Map<string, string>();
  for (const pair of query.split('&')) {
    const [name = '', ...rest] = pair.split('=');
    if (name === '') continue;
    const value = rest.join('=').replaceAll('+', ' ');
    values.set(decodeURIComponent(name), decodeURIComponent(value));
  }
  return { code: values.get('code'), error: values.get('error') };
}

const EXPIRED = 'This sign-in link has expired. Please try again.';

const exchanges = new Map<string, Promise<GoogleResult> | 'over'>();

/** Once the user has signed out their token must be gone, and its link must not sign in again. */
export function forgetGoogleTokens(): void {
  for (const code of exchanges.keys()) exchanges.set(code, 'over');
}

/**
 * Trades a code for a token, once: the browser and the app's own link may both deliver the code,
 * and both get the one outcome.
 */
export function exchangeGoogleCode(code: string): Promise<GoogleResult> {
  const known = exchanges.get(code);
  if (known === 'over') return Promise.reject(new GoogleSignInRefused(EXPIRED));
  if (known) return known;
  const exchange = exchangeOnce(code);
  exchanges.set(code, exchange);
  return exchange;
}

async function exchangeOnce(code: string): Promise<GoogleResult> {
  const verifier = await getSecureItem(VERIFIER_KEY);
  await deleteSecureItem(VERIFIER_KEY).catch(() => {});
  if (!verifier) {
    throw new GoogleSignInRefused('This sign-in was not started on this phone. Please try again.');
  }
  const answer = await accountRequest<{ accessToken?: unknown }>('POST', '/auth/google/exchange', {
    body: { code, code_verifier: verifier },
    limitMs: SIGN_IN_LIMIT_MS,
  });
  const challenge = twoFactorChallengeFrom(answer);
  if (challenge) return { kind: 'two-factor', challenge };

  const accessToken = answer.data?.accessToken;
  if (isOkAnswer(answer.httpStatus, answer) && typeof accessToken === 'string' && accessToken) {
    return { kind: 'token', accessToken };
  }
  throw new GoogleSignInRefused(answer.message || (passingTrouble(answer.httpStatus) ?? EXPIRED));
}
