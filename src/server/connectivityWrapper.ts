import { pieceReaders } from '../platform/answerPieces';
import { markOffline, markOnline } from '../state/online';
import {
  installRequestLayer,
  type LayerRequest,
  optionOf,
  type RequestRoutine,
  routineBeneath,
} from './requestLayer';
import { withinLimit } from './withinLimit';

const LAYER = 'connectivity';
const PLAIN_GET_TIMEOUT_MS = 15_000;
/** A large shop's list takes minutes on a slow line, which is no reason to ask for all of it again. */
const SILENCE_TIMEOUT_MS = 30_000;

/** A line may stall in the middle of an answer; reading it fails then, instead of never ending. */
function withLimitedSilence(answer: Response, controller: AbortController): Response {
  let goesOn = () => {};
  const limited =
    <T>(read: () => Promise<T>) =>
    () =>
      withinLimit(
        SILENCE_TIMEOUT_MS,
        (_, startAnew) => {
          goesOn = startAnew;
          return read();
        },
        controller,
      ).catch((error) => {
        markOffline();
        throw error;
      });
  const { text, blob } = pieceReaders(answer, () => goesOn());
  return Object.assign(answer, { text: limited(text), blob: limited(blob) });
}

/** Learns from every request to the service whether it can be reached, and limits plain reads. */
async function watchConnectivity(request: LayerRequest, next: RequestRoutine): Promise<Response> {
  const { input, init } = request;
  const ownSignal = init?.signal;
  const isPlainRead = !ownSignal && (optionOf(request, 'method') || 'GET').toUpperCase() === 'GET';
  const controller = isPlainRead ? new AbortController() : null;
  const timer = controller && setTimeout(() => controller.abort(), PLAIN_GET_TIMEOUT_MS);
  try {
    const answer = await next(input, controller ? { ...init, signal: controller.signal } : init);
    if (answer.status < 500) markOnline();
    return controller ? withLimitedSilence(answer, controller) : answer;
  } catch (error) {
    if (!ownSignal?.aborted) markOffline();
    throw error;
  } finally {
    if (timer) clearTimeout(timer);
  }
}

export const installOfflineFetch = (): void => installRequestLayer(LAYER, watchConnectivity);

/** Sends beneath this layer: no time limit, and the offline flag stays as it is. */
export const fetchWithoutOfflineFlag: RequestRoutine = (input, init) =>
  routineBeneath(LAYER)(input, init);
