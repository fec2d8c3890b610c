/*
 * Checks a request on its way from apiRequest through requestApi to the wrapped global fetch, and
 * what slow, broken or missing answers do to the result and to the offline flag. A mock network
 * lies at the bottom and the clock is faked, so limits run out by advancing time. The flag lives
 * in the app's shared store, which is why it is reset before each test along with the mock.
 */
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { BASE_URL, BASE_URL_V3, isApiAddress } from '../address';
import { apiRequest } from '../apiRequest';
import { fetchWithoutOfflineFlag, installOfflineFetch } from '../connectivityWrapper';
import { requestApi } from '../requestApi';

jest.mock('../accessTokenStore', () => ({
  bearerHeader: async () => 'Bearer tok',
}));

const reply = (status: number, text = '{}') => ({ status, text: async () => text }) as Response;
const network = jest.fn<Promise<Response>, Parameters<typeof fetch>>();
const isOffline = () => store.getState().offline.isOffline;

/** Behaves as a network that never answers: only an abort ends the request. */
const silence: typeof fetch = (_address, init) =>
  new Promise((_resolve, reject) => {
    // Without a signal the promise stays pending for good, so a test that ends proves that some
    // limit or caller aborted it.
    init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
  });

beforeAll(() => {
  // The mock must be in place before the layer is installed, since the layer has to end up around
  // it. Installing twice must still send each request once, which the signing test counts.
  global.fetch = network as typeof fetch;
  installOfflineFetch();
  installOfflineFetch();
});

beforeEach(() => {
  network.mockReset();
  store.dispatch(setOnline());
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

describe('requestApi', () => {
  it.each([
    ['an empty answer', reply(204, ''), { kind: 'answer', status: 204, body: null }],
    ['an error page', reply(502, '<html>'), { kind: 'answer', status: 502, body: null }],
    ['JSON', reply(200, '{"a":1}'), { kind: 'answer', status: 200, body: { a: 1 } }],
  ])('reads %s', async (_name, answer, result) => {
    expect(await requestApi(async () => answer, 'x', {})).toEqual(result);
  });

  // The text that arrives after the abort is valid JSON and says success, so only the expired
  // limit of 100 ms can tell that it must not be believed.
  it('counts a limit that runs out while the text is read as no answer in time', async () => {
    const result = requestApi(
      async (_address, { signal }) => ({
        status: 200,
        text: () =>
          new Promise((resolve) => {
            // What a phone makes of an aborted answer: the part that came.
            signal?.addEventListener('abort', () => resolve('{"success":true}'));
          }),
      }),
      'x',
      {},
      100,
    );
    await jest.advanceTimersByTimeAsync(100);
    expect(await result).toEqual({
      kind: 'no-answer',
      message: 'The server did not answer in time.',
    });
  });

  // A 200 whose JSON stops half-way may hide any outcome, so it counts as no answer, whereas the
  // 502 page above keeps its status with a null body.
  it('takes an answer that broke off in the middle for none', async () => {
    const text = '{"success":true,"data":{"us';
    expect(await requestApi(async () => reply(200, text), 'x', {})).toEqual({
      kind: 'no-answer',
      message: 'Could not reach the server.',
    });
  });

  it('turns a send that throws into no answer and leaves no timer behind', async () => {
    // This throws at once instead of returning a rejected promise, so the call itself has to be
    // guarded, not just its result.
    const send = () => {
      throw new Error('no network');
    };
    expect(await requestApi(send, 'x', {})).toEqual({
      kind: 'no-answer',
      message: 'Could not reach the server.',
    });
    expect(jest.getTimerCount()).toBe(0);
  });
});

describe('apiRequest', () => {
  it('signs the request', async () => {
    network.mockResolvedValue(reply(200));
    await apiRequest('POST', '/things', { a: 1 });
    expect(network).toHaveBeenCalledTimes(1);
    // objectContaining leaves room for what other stages add, such as an abort signal.
    expect(network.mock.calls[0]).toEqual([
      `${BASE_URL_V3}/things`,
      expect.objectContaining({
        method: 'POST',
        body: '{"a":1}',
        headers: expect.objectContaining({ Authorization: 'Bearer tok' }),
      }),
    ]);
  });

  // A 502 sets the flag only for a connectivity check. The 401 row starts offline, so that the
  // clearing of the flag can be seen.
  it.each([
    ['a server error to a connectivity check goes offline', 502, true, false, true],
    ['any other server error changes nothing', 502, false, false, false],
    ['a refusal proves that the service was reached', 401, false, true, false],
  ])('%s', async (_name, status, connectivityCheck, before, after) => {
    if (before) store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    network.mockResolvedValue(reply(status));
    await apiRequest('GET', '/auth/me', undefined, { connectivityCheck });
    expect(isOffline()).toBe(after);
  });

  // The connectivity layer ignores aborts of a signal it was handed, so here the flag has to come
  // from apiRequest, which reads 'no-answer' as offline.
  it('goes offline when its own limit runs out', async () => {
    network.mockImplementation(silence);
    const result = apiRequest('GET', '/auth/me', undefined, { timeoutMs: 50 });
    await jest.advanceTimersByTimeAsync(50);
    expect((await result).kind).toBe('no-answer');
    expect(isOffline()).toBe(true);
  });
});

describe('the connectivity layer', () => {
  it('ends a plain read after 15 s and marks the app offline', async () => {
    network.mockImplementation(silence);
    // The expectation is attached before the clock moves; otherwise the rejection would come while
    // nobody handles it. The lower-case method must still count as a GET.
    const read = expect(fetch(`${BASE_URL}/x`, { method: 'get' })).rejects.toThrow('aborted');
    await jest.advanceTimersByTimeAsync(14_999);
    expect(isOffline()).toBe(false);
    await jest.advanceTimersByTimeAsync(1);
    await read;
    expect(isOffline()).toBe(true);
  });

  it('ends a plain read whose answer stalls half-way', async () => {
    // The status arrives at once, which ends the 15 s limit, but the text never does. From the
    // call of text() on, the 30 s limit on silence applies.
    network.mockResolvedValue({ status: 200, text: () => new Promise(() => {}) } as Response);
    const answer = await fetch(`${BASE_URL}/x`);
    const read = expect(answer.text()).rejects.toThrow('did not answer in time');
    await jest.advanceTimersByTimeAsync(30_000);
    await read;
    expect(isOffline()).toBe(true);
  });

  // Twelve pauses of 20 s add up to 240 s, far beyond both limits, yet no single silence reaches
  // 30 s. With 31 s the limit runs out before the second piece.
  it.each([
    ['is read to its end, however long that takes', 20_000, 12],
    ['is given up once nothing more comes', 31_000, 1],
  ])('an answer that comes in pieces %s', async (_name, pauseMs, read) => {
    const pieces = Array.from({ length: 12 }, (_, at) => `piece ${at}, `);
    let ended = () => {};
    // As on a phone: once it is read by pieces, the whole text is empty.
    const whole = new Promise<string>((resolve) => {
      ended = () => resolve('');
    });
    const body = new ReadableStream<Uint8Array>({
      // The stream asks for no further piece until this promise resolves, so the wait after each
      // piece is the silence that the reader sees.
      async pull(coming) {
        const piece = pieces.shift();
        if (piece) coming.enqueue(new TextEncoder().encode(piece));
        else coming.close();
        if (pieces.length === 0) ended();
        await new Promise((passed) => setTimeout(passed, pauseMs));
      },
    });
    network.mockResolvedValue({ status: 200, body, text: () => whole } as unknown as Response);
    const answer = await fetch(`${BASE_URL}/x`);
    const text = answer.text().catch(() => 'given up');
    // The extra 15 s lie beyond the last pause, so by then the reading has either finished or been
    // given up.
    await jest.advanceTimersByTimeAsync(12 * pauseMs + 15_000);
    expect(await text).toMatch(read === 12 ? /^piece 0, .*piece 11, $/ : 'given up');
    expect(isOffline()).toBe(read < 12);
  });

  it('never limits a write', async () => {
    network.mockResolvedValue(reply(200));
    await fetch(`${BASE_URL}/x`, { method: 'POST' });
    // Without a signal nothing can abort the write, which the service might have recorded all the
    // same.
    expect(network.mock.calls[0]?.[1]?.signal).toBeUndefined();
  });

  // A caller's own signal rules out the 15 s limit, and its abort says nothing about the network.
  it('stays online when the caller gives up', async () => {
    network.mockImplementation(silence);
    const controller = new AbortController();
    const read = expect(fetch(`${BASE_URL}/x`, { signal: controller.signal })).rejects.toThrow();
    controller.abort();
    await read;
    expect(isOffline()).toBe(false);
  });

  // A 404 shows that the service was reached and clears the flag; a 503 leaves it as it was.
  it.each([
    [404, false],
    [503, true],
  ])('after an answer of %s while offline, offline is %s', async (status, offline) => {
    store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    network.mockResolvedValue(reply(status));
    await fetch(`${BASE_URL}/x`);
    expect(isOffline()).toBe(offline);
  });

  // Only a slash, a question mark, a hash or the end may follow the origin. A dot or digit would
  // go on with the host or port, and an @ would turn the origin into user data before another
  // host.
  it.each([
    ['', true],
    ['/x', true],
    ['?x', true],
    ['#x', true],
    ['.other.invalid/x', false],
    ['0/x', false],
    ['@other.invalid', false],
  ])('the origin with "%s" behind it is the service: %s', (rest, isService) => {
    expect(isApiAddress(`${BASE_URL}${rest}`)).toBe(isService);
  });

  it('leaves the flag alone for other hosts and for calls made beneath it', async () => {
    // Both calls fail in the same way as an unreachable service would, so the flag stays clear
    // only because of the address or the layer passed by.
    network.mockRejectedValue(new Error('no network'));
    await expect(fetch('https://elsewhere.invalid/x')).rejects.toThrow();
    await expect(fetchWithoutOfflineFlag(`${BASE_URL}/x`)).rejects.toThrow();
    expect(isOffline()).toBe(false);
  });
});
