import { getPlainItem, setPlainItem } from '../platform/plainStore';
import { randomUuid } from '../platform/random';
import { getSecureItem, setSecureItem } from '../platform/secureStore';

export const DEVICE_ID_HEADER = 'X-Device-Id';
export const DEVICE_ID_KEY = 'pembra.deviceId';

/** Names this installation of the app towards the service. */
type DeviceId = string;

interface DeviceIdHolder {
  read(key: string): Promise<string | null>;
  write(key: string, value: string): Promise<void>;
}

const isDeviceId = (value: unknown): value is DeviceId =>
  typeof value === 'string' && /^[A-Za-z0-9_-]{16,128}$/.test(value);

/** The first valid id of the holders, else a new one, kept by the first holder that takes it. */
export async function loadOrCreateDeviceId(
  holders: DeviceIdHolder[],
  makeId: () => DeviceId,
): Promise<DeviceId> {
  const withoutId: DeviceIdHolder[] = [];
  for (const holder of holders) {
    try {
      const saved = await holder.read(DEVICE_ID_KEY);
      if (isDeviceId(saved)) return saved;
      withoutId.push(holder);
    } catch {
      // The next holder may have it. If not, this one may all the same, and must keep it.
    }
  }
  const made = makeId();
  for (const holder of withoutId) {
    try {
      await holder.write(DEVICE_ID_KEY, made);
      break;
    } catch {
      // With no holder left, the id lasts for this run.
    }
  }
  return made;
}

let loading: Promise<DeviceId> | null = null;

export const deviceIdStore = {
  /** One id for the whole run, shared by all callers. */
  get(): Promise<DeviceId> {
    loading ??= loadOrCreateDeviceId(
      [
        { read: getSecureItem, write: setSecureItem },
        { read: getPlainItem, write: setPlainItem },
      ],
      randomUuid,
    );
    return loading;
  },
};

type RequestHeaders = RequestInit['headers'];

/** The headers with the device id added, unless the caller set one. */
export function withDeviceIdHeader(headers: RequestHeaders, id: DeviceId): RequestHeaders {
  if (!headers) return { [DEVICE_ID_HEADER]: id };
  if (headers instanceof Headers || Array.isArray(headers)) {
    const copy = new Headers(headers);
    if (!copy.has(DEVICE_ID_HEADER)) copy.set(DEVICE_ID_HEADER, id);
    return copy;
  }
  const wanted = DEVICE_ID_HEADER.toLowerCase();
  const present = Object.keys(headers).some((name) => name.toLowerCase() === wanted);
  return present ? { ...headers } : { ...headers, [DEVICE_ID_HEADER]: id };
}
