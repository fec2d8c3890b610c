import { logs } from '../../platform/log';
import { accessTokenStore } from '../../server/accessTokenStore';
import {
  installRequestLayer,
  type LayerRequest,
  optionOf,
  type RequestRoutine,
} from '../../server/requestLayer';
import { endSession } from './endSession';

function bearerTokenOf(request: LayerRequest): string {
  try {
    const header = new Headers(optionOf(request, 'headers')).get('Authorization') ?? '';
    return /^Bearer (.*)$/.exec(header)?.[1]?.trim() ?? '';
  } catch {
    return '';
  }
}

/**
 * Ends the session when the service refuses the token saved on this phone. A refusal of an older
 * token says nothing about the session that has begun since.
 */
export function installSessionExpiryHandler(): void {
  let ending = false;

  async function endSessionOnce(): Promise<void> {
    ending = true;
    await endSession().catch(logs('Ending the session failed'));
    ending = false;
  }

  async function watchSession(request: LayerRequest, next: RequestRoutine): Promise<Response> {
    const answer = await next(request.input, request.init);
    if (answer.status !== 401 || ending) return answer;
    const token = bearerTokenOf(request);
    const isSavedToken = token !== '' && token === (await accessTokenStore.get());
    // Asked again: other refusals may have got here while the saved token was read.
    if (isSavedToken && !ending) void endSessionOnce();
    return answer;
  }

  installRequestLayer('session', watchSession);
}
