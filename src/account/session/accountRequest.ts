import { BASE_URL_V3 } from '../../server/address';
import { type ApiEnvelope, asRecord, failsForNow } from '../../server/envelope';
import { parseJson } from '../../server/requestApi';
import { withinLimit } from '../../server/withinLimit';

/** How long a sign-in or a registration waits for the service. */
export const SIGN_IN_LIMIT_MS = 30_000;
/** On a stalled connection an answer may never come, nor a failure. */
const LIMIT_MS = 45_000;

type AccountAnswer<T> = ApiEnvelope<T> & { httpStatus: number };

interface Options {
  body?: object;
  token?: string;
  limitMs?: number;
}

/**
 * A request of somebody who is not signed in yet, so without the saved token. Gives the answer
 * whatever its status; fails when none came, or a page in its place. A failing server's page is an answer, too.
 */
export async function accountRequest<T>(
  method: 'GET' | 'POST',
  path: string,
  { body, token, limitMs = LIMIT_MS }: Options = {},
): Promise<AccountAnswer<T>> {
  const headers = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    ...(token !== undefined && { Authorization: `Bearer ${token}` }),
  };
  const options: RequestInit = { method, headers };
  if (body) options.body = JSON.stringify(body);
  return withinLimit(limitMs, async ({ signal }) => {
    const answer = await fetch(`${BASE_URL_V3}${path}`, { ...options, signal });
    const envelope = asRecord(parseJson(await answer.text()));
    if (!envelope && !failsForNow(answer.status)) throw new Error('The answer is no envelope');
    return { ...envelope, httpStatus: answer.status };
  });
}
