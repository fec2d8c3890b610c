import type { ApiResult } from './envelope';

export const API_TIMEOUT_MS = 8_000;
export const SALE_SEND_TIMEOUT_MS = 45_000;
export const PAYMENT_PREVIEW_TIMEOUT_MS = 15_000;

type SendRoutine = (
  address: string,
  options: RequestInit,
) => Promise<Pick<Response, 'status' | 'text'>>;

/** The app-wide request routine, looked up at each call so that every installed layer is passed. */
export const sendThroughAllLayers: SendRoutine = (address, options) => fetch(address, options);

/** A body that is empty or not JSON reads as null. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

/** Sends one request under a time limit that also covers reading the answer. Never throws. */
export async function requestApi(
  send: SendRoutine,
  address: string,
  options: RequestInit,
  timeoutMs: number = API_TIMEOUT_MS,
): Promise<ApiResult> {
  const controller = new AbortController();
  let timedOut = false;
  const timer = setTimeout(() => {
    timedOut = true;
    controller.abort();
  }, timeoutMs);
  try {
    const answer = await send(address, { ...options, signal: controller.signal });
    const text = await answer.text();
    return { kind: 'answer', status: answer.status, body: parseJson(text) };
  } catch {
    const message = timedOut ? 'The server did not answer in time.' : 'Could not reach the server.';
    return { kind: 'no-answer', message };
  } finally {
    clearTimeout(timer);
  }
}
