import { BASE_URL_V3 } from '../../server/address';
import { type ApiEnvelope, asRecord } from '../../server/envelope';

export type AccountAnswer<T> = ApiEnvelope<T> & { httpStatus: number };

/**
 * A request of somebody who is not signed in yet, so without the saved token. Gives the answer
 * whatever its status; fails when none came or it isn't JSON.
 */
export async function accountRequest<T>(
  method: 'GET' | 'POST',
  path: string,
  { body, token }: { body?: object; token?: string } = {},
): Promise<AccountAnswer<T>> {
  const headers = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    ...(token !== undefined && { Authorization: `Bearer ${token}` }),
  };
  const options: RequestInit = { method, headers };
  if (body) options.body = JSON.stringify(body);
  const answer = await fetch(`${BASE_URL_V3}${path}`, options);
  const envelope = asRecord(JSON.parse(await answer.text()));
  return { ...envelope, httpStatus: answer.status };
}
