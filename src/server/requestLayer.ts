import { isApiAddress } from './address';

export type RequestRoutine = typeof fetch;
type RequestInput = Parameters<RequestRoutine>[0];

export interface LayerRequest {
  /** The request's address as text, whichever form the caller used. */
  address: string;
  input: RequestInput;
  init: RequestInit | undefined;
}

/** Handles one request to the service. `next` is the layer beneath. */
type RequestLayer = (request: LayerRequest, next: RequestRoutine) => Promise<Response>;

const routinesBeneath = new Map<string, RequestRoutine>();

function addressOf(input: RequestInput): string {
  if (typeof input === 'string') return input;
  if (input instanceof URL) return input.href;
  return input.url ?? '';
}

/** What a request goes out with: as its options say, else as the request object does. */
export function optionOf<Name extends 'headers' | 'method'>(
  { input, init }: LayerRequest,
  name: Name,
): RequestInit[Name] {
  if (init?.[name]) return init[name];
  return typeof input === 'string' || input instanceof URL ? undefined : input[name];
}

/**
 * Puts a layer around the app-wide request routine. A name is installed once; a second call does
 * nothing. The layer sees only requests to the service, all others go straight on, unchanged.
 */
export function installRequestLayer(name: string, layer: RequestLayer): void {
  if (routinesBeneath.has(name)) return;
  const next = globalThis.fetch.bind(globalThis) as RequestRoutine;
  routinesBeneath.set(name, next);
  const wrapped = (input: RequestInput, init?: RequestInit) => {
    const address = addressOf(input);
    return isApiAddress(address) ? layer({ address, input, init }, next) : next(input, init);
  };
  globalThis.fetch = wrapped as RequestRoutine;
}

/** The request routine beneath a named layer; the current one while the layer is not installed. */
export const routineBeneath = (name: string): RequestRoutine =>
  routinesBeneath.get(name) ?? globalThis.fetch;
