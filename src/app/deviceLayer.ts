import { storeCodeGate } from '../offline/storeCodeGate';
import {
  isStoreCodeRefusal,
  storeCodeRefusalPrompts,
  storeIdOfRefusal,
} from '../offline/storeCodeRefusal';
import { deviceIdStore, withDeviceIdHeader } from '../server/deviceId';
import {
  installRequestLayer,
  type LayerRequest,
  optionOf,
  type RequestRoutine,
} from '../server/requestLayer';

/** Names this phone to the service, and notes every store that asks for its access code. */
async function identifyDevice(request: LayerRequest, next: RequestRoutine): Promise<Response> {
  const { address, input, init } = request;
  const id = await deviceIdStore.get().catch(() => null);
  const headers = id && withDeviceIdHeader(optionOf(request, 'headers'), id);
  const answer = await next(input, headers ? { ...init, headers } : init);
  if (answer.status === 403) await reportStoreCodeRefusal(address, answer);
  return answer;
}

async function reportStoreCodeRefusal(address: string, answer: Response): Promise<void> {
  try {
    const text = await answer.clone().text();
    const body: unknown = text === '' ? null : JSON.parse(text);
    const refusal = { kind: 'answer', status: answer.status, body } as const;
    if (storeCodeRefusalPrompts(address) && isStoreCodeRefusal(refusal)) {
      const storeId = storeIdOfRefusal(body, address);
      if (storeId !== null) storeCodeGate.report(storeId);
    }
  } catch {
    // An unreadable refusal asks for no code; the caller judges the answer itself.
  }
}

export const installDeviceFetch = (): void => installRequestLayer('device', identifyDevice);
