import { markOffline, markOnline } from '../state/online';
import { bearerHeader } from './accessTokenStore';
import { BASE_URL_V3 } from './address';
import { type ApiResult, apiReached } from './envelope';
import { requestApi, sendThroughAllLayers } from './requestApi';

interface ApiRequestOptions {
  timeoutMs?: number;
  /** The call is made to find out whether the service can be reached, so a 5xx answer counts as offline. */
  connectivityCheck?: boolean;
}

/** A signed request to the service that also keeps the app's online/offline flag. */
export async function apiRequest(
  method: string,
  path: string,
  body?: unknown,
  { timeoutMs, connectivityCheck = false }: ApiRequestOptions = {},
): Promise<ApiResult> {
  const options: RequestInit = { method };
  if (body !== undefined) options.body = JSON.stringify(body);
  const sendSigned: typeof sendThroughAllLayers = async (address, unsigned) => {
    const headers = {
      Accept: 'application/json',
      'Content-Type': 'application/json',
      Authorization: await bearerHeader(),
    };
    return sendThroughAllLayers(address, { ...unsigned, headers });
  };
  const result = await requestApi(sendSigned, `${BASE_URL_V3}${path}`, options, timeoutMs);

  const isLost = connectivityCheck ? !apiReached(result) : result.kind === 'no-answer';
  if (isLost) markOffline();
  else if (apiReached(result)) markOnline();
  return result;
}
