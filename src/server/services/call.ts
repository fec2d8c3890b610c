import { type JsonReader, readJson, repeatedJsonReader } from '../../platform/jsonAnswers';
import { isRecord } from '../../state/rules/isRecord';
import { bearerHeader } from '../accessTokenStore';
import { BASE_URL_V3 } from '../address';
import { type ApiEnvelope, answerWithStatus, asRecord, failsForNow, UNREADABLE } from '../envelope';
import { readBody, requestApi, sendThroughAllLayers } from '../requestApi';
import { type AfterSignOut, underSignIn } from '../underSignIn';
import { withinLimit } from '../withinLimit';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/** How a service's calls are sent, and what they make of an answer. */
export interface Contract {
  exchange: (address: string, options: RequestInit) => Promise<unknown>;
  /** JSON's content type is sent with every call, or only where there is a body. */
  contentType: 'always' | 'with-body';
  accept: boolean;
  /** For a change to take longer than usual, such as a large file on a slow line. */
  endsAfterMs?: number;
  /** For a write whose caller keeps its id until the answer has come. */
  settlesId?: boolean;
}

/** A phone's request on a dead line never ends by itself. By then no answer is to be expected any more. */
const CHANGE_ENDS_AFTER_MS = 3 * 60_000;

const reading = (read: JsonReader): Contract => ({
  exchange: async (address, options) => {
    const answer = await fetch(address, options);
    const body = await read(answer);
    // Whoever reads a list must tell a refusal from a server that fails for the moment.
    const hasFailed = options.method === 'GET' && failsForNow(answer.status) && isRecord(body);
    return hasFailed ? { ...body, httpStatus: answer.status } : body;
  },
  contentType: 'always',
  accept: true,
});

/** The parsed answer as sent, whatever its status. Rejects without an answer, or one that isn't JSON. */
export const plain: Contract = reading(readJson);

/** A plain call for a long list that is loaded again and again; an unchanged one gives the same records. */
export const repeated = (): Contract => {
  const read = repeatedJsonReader();
  return reading(async (answer) => {
    const beganAt = new Date().toISOString();
    const body = await read(answer);
    return isRecord(body) ? { ...body, beganAt } : body;
  });
};

export const plainWithStatus: Contract = {
  ...plain,
  exchange: async (address, options) => {
    const answer = await fetch(address, options);
    const body = JSON.parse(await answer.text());
    return { ...asRecord(body), httpStatus: answer.status };
  },
};

/** For what may take long and changes nothing: a file to be looked at, a report to be made. */
export const unhurried: Contract = { ...plainWithStatus, endsAfterMs: 15 * 60_000 };

/** A plain call with a time limit of its own. */
export const plainWithin = (limitMs: number): Contract => ({
  ...plain,
  exchange: (address, options) =>
    withinLimit(limitMs, ({ signal }) => plain.exchange(address, { ...options, signal })),
});

/**
 * For writes whose caller must tell an answer from no answer: the envelope always carries the status,
 * and the call rejects only when nothing came back within the limit.
 */
export const settledWithin = (limitMs: number): Contract => ({
  ...plain,
  settlesId: true,
  exchange: async (address, options) =>
    answerWithStatus(await requestApi(sendThroughAllLayers, address, options, limitMs)),
});

/** Always an envelope with its status: an answer that can't be read as one becomes a failure with this text. */
export const guarded = (unreadable: string): Contract => ({
  exchange: async (address, options) => {
    const answer = await fetch(address, options);
    const httpStatus = answer.status;
    const envelope = asRecord(readBody(await answer.text()));
    if (typeof envelope?.success === 'boolean') return { ...envelope, httpStatus };
    // A server that fails, or a gateway before it, may answer so after the work was done.
    const isRefusal = envelope !== null && httpStatus >= 400 && httpStatus < 500;
    return {
      success: false,
      message: unreadable,
      ...(!isRefusal && { errorCode: UNREADABLE }),
      data: null,
      errors: [],
      httpStatus,
    };
  },
  contentType: 'with-body',
  accept: true,
});

function afterSignOut({ settlesId }: Contract, method: Method): AfterSignOut {
  if (method === 'GET') return 'end';
  return settlesId ? 'answer' : 'end-once-answered';
}

/** Sends one signed request to the service. A form is sent as it is, any other body as JSON. */
export const call = <T>(
  contract: Contract,
  method: Method,
  path: string,
  body?: unknown,
): Promise<ApiEnvelope<T>> =>
  underSignIn(() => send<T>(contract, method, path, body), afterSignOut(contract, method));

async function send<T>(
  contract: Contract,
  method: Method,
  path: string,
  body?: unknown,
): Promise<ApiEnvelope<T>> {
  const isForm = body instanceof FormData;
  const sendsJson = !isForm && (contract.contentType === 'always' || body !== undefined);
  const headers = {
    ...(contract.accept && { Accept: 'application/json' }),
    ...(sendsJson && { 'Content-Type': 'application/json' }),
    Authorization: await bearerHeader(),
  };
  const options: RequestInit = { method, headers };
  if (body !== undefined) options.body = isForm ? body : JSON.stringify(body);
  const exchange = (ending: RequestInit) =>
    contract.exchange(`${BASE_URL_V3}${path}`, { ...options, ...ending });
  const answer =
    method === 'GET'
      ? exchange({})
      : withinLimit(contract.endsAfterMs ?? CHANGE_ENDS_AFTER_MS, ({ signal }) =>
          exchange({ signal }),
        );
  return (await answer) as ApiEnvelope<T>;
}
