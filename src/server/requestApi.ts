import type { ApiResult } from './envelope';
import { LimitRanOut, withinLimit } from './withinLimit';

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

/**
 * The body of an answer. On a phone, a line that breaks ends the text early without a failure; such a
 * text is no answer, whereas an error page is one without a body.
 */
export function readBody(text: string): unknown {
  const body = parseJson(text);
  if (body === null && /^\s*[{[]/.test(text)) throw new Error('The answer was cut off.');
  return body;
}

/** Sends one request under a time limit that also covers reading the answer. Never throws. */
export async function requestApi(
  send: SendRoutine,
  address: string,
  options: RequestInit,
  timeoutMs: number = API_TIMEOUT_MS,
): Promise<ApiResult> {
  try {
    return await withinLimit(timeoutMs, async ({ signal }) => {
      const answer = await send(address, { ...options, signal });
      const { status } = answer;
      return { kind: 'answer', status, body: readBody(await answer.text()) };
    });
  } catch (error) {
    const timedOut = error instanceof LimitRanOut;
    const message = timedOut ? 'The server did not answer in time.' : 'Could not reach the server.';
    return { kind: 'no-answer', message };
  }
}
