/*
 * Checks that a call begun under one sign-in does not hand its answer to the next user. The fake
 * fetch logs each request in sent and holds back '/held' until a test calls answerHeld, which
 * leaves time to change the user in between. Signing in and out goes through the real
 * accessTokenStore, above a secure store kept in memory.
 */
import { savedCopies } from '../../offline/savedCopies';
import { accessTokenStore } from '../accessTokenStore';
import { call, plain, settledWithin } from '../services/call';

const mockItems = new Map<string, string>();
jest.mock('../../platform/secureStore', () => ({
  getSecureItem: async (key: string) => mockItems.get(key) ?? null,
  setSecureItem: async (key: string, value: string) => void mockItems.set(key, value),
}));

const sent: string[] = [];
let answerHeld = () => {};

beforeEach(async () => {
  sent.length = 0;
  globalThis.fetch = (async (address: string, { headers }: RequestInit) => {
    // The last part of the path and the token make one entry, as in 'held Bearer of 5', so the log
    // shows under whose name each request went out.
    sent.push(`${address.split('/').at(-1)} ${new Headers(headers).get('Authorization')}`);
    if (address.endsWith('/held')) {
      await new Promise<void>((answer) => {
        answerHeld = answer;
      });
    }
    return new Response('{"success":true}');
  }) as typeof fetch;
  await signIn(5);
});

async function signIn(userId: number) {
  await accessTokenStore.save(`of ${userId}`);
  savedCopies.setUser(userId);
}

async function signOut() {
  savedCopies.setUser(null);
  await accessTokenStore.save('');
}

const ended = () => 'ended' as const;
/**
 * The token is read asynchronously before the send, so this short wait lets the request reach
 * fetch; before that, answerHeld would not yet belong to it.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

test.each([
  ['a read', 'GET', plain, 'ended'],
  ['a change', 'POST', plain, 'ended'],
  // Its caller keeps an id, and must hear that the service has recorded it.
  ['a change with an id', 'POST', settledWithin(1000), { success: true, httpStatus: 200 }],
] as const)('%s that is answered to the next user', async (_, method, contract, outcome) => {
  const first = call(contract, method, '/held').catch(ended);
  await settled();
  await signOut();
  await signIn(9);
  answerHeld();
  expect(await first).toEqual(outcome);
});

// Nobody answers '/held' here, so the sign-out itself must end it, or the chain would never
// finish. The loop then goes on to two more paths while nobody is signed in, and neither may reach
// the network.
test('what goes on after a failure ends before the next user signs in', async () => {
  const chain = (async () => {
    for (const path of ['/held', '/second', '/third']) await call(plain, 'GET', path).catch(ended);
  })();
  await settled();
  await signOut();
  await chain;
  await signIn(9);
  await call(plain, 'GET', '/own');
  expect(sent).toEqual(['held Bearer of 5', 'own Bearer of 9']);
});

// The token was emptied and saved anew in between, but what counts for the answer is that the user
// is the same.
test('the same user, signed in again, gets the answer to a change', async () => {
  const first = call(plain, 'POST', '/held');
  await settled();
  await signOut();
  await signIn(5);
  answerHeld();
  expect(await first).toEqual({ success: true });
});
