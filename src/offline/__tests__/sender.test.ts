import { apiRequest } from '../../server/apiRequest';
import type { ApiResult } from '../../server/envelope';
import type { SaleRequestBody, Store, User } from '../../state/records';
import { setUser } from '../../state/slices/authenticationSlice';
import { setCustomers } from '../../state/slices/customersSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setNeedsSignIn, setOffline, setOnline } from '../../state/slices/offlineSlice';
import { resetSalesSlice } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import type { OfflineStoreApi } from '../database/sqliteStore';
import { savedCopies } from '../savedCopies';
import { createSender } from '../sender';
import { storeCodeGate } from '../storeCodeGate';
import { openTestStore } from '../testing/nodeSqlite';
import { queueRow } from '../testing/queueRow';
import { waitingList } from '../waitingList';

let mockPhone: OfflineStoreApi;
jest.mock('../offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../server/apiRequest', () => ({ apiRequest: jest.fn() }));

const MINUTE = 60_000;
const NO_ANSWER: ApiResult = { kind: 'no-answer', message: 'Could not reach the server.' };
const answer = (status: number, body: unknown = null): ApiResult => ({
  kind: 'answer',
  status,
  body,
});

/** What the service recorded, by client id: a sale that it knows is not made again. */
let recorded: Map<string, number>;
let requests: string[];
/** Replaces the answer to a sale's next request; the sale is recorded only when it calls `record`. */
let surprises: Record<string, (record: () => ApiResult) => ApiResult | Promise<ApiResult>>;
let now: number;
let sender: ReturnType<typeof createSender>;

beforeEach(async () => {
  mockPhone = await openTestStore();
  recorded = new Map();
  requests = [];
  surprises = {};
  now = Date.parse('2026-03-05T14:00:00Z');
  sender = createSender(() => now);
  signIn(5);
  store.dispatch(setOnline());
  store.dispatch(setNeedsSignIn(false));
  store.dispatch(setActiveStore(null));
  store.dispatch(resetSalesSlice());
  storeCodeGate.clear();
  jest.mocked(apiRequest).mockImplementation(async (_method, path, body) => {
    const { clientSaleId } = body as SaleRequestBody;
    requests.push(`${clientSaleId} ${path}`);
    const record = () => {
      if (!recorded.has(clientSaleId)) recorded.set(clientSaleId, recorded.size + 1);
      const sale = { saleId: recorded.get(clientSaleId), saleClientId: clientSaleId };
      return answer(200, { success: true, data: { sale } });
    };
    const surprise = surprises[clientSaleId];
    delete surprises[clientSaleId];
    return surprise ? surprise(record) : record();
  });
});

function signIn(id: number): void {
  savedCopies.setUser(id);
  store.dispatch(setUser({ id } as User));
}

async function queue(...ids: string[]): Promise<void> {
  for (const [index, id] of ids.entries()) {
    await waitingList.add(queueRow(id, { createdAt: `2026-03-05T13:0${index}:00.000Z` }));
  }
}

const outbox = async () =>
  Object.fromEntries(
    (await waitingList.allRows()).map((row) => [row.clientSaleId, `${row.status} ${row.attempts}`]),
  );

test('delivers oldest first, shows the sales in the open store and tells of each store once', async () => {
  store.dispatch(setActiveStore({ storeId: '3' } as unknown as Store));
  await queue('a', 'b');
  await waitingList.add(queueRow('elsewhere', { storeId: 4 }));
  const told: number[] = [];
  sender.setOnSent((storeId) => told.push(storeId));
  // Delivered, though the answer carries no sale to show.
  surprises.a = (record) => {
    record();
    return answer(200, { success: true });
  };

  await sender.runSync();
  expect(requests).toEqual([
    'a /store/3/sales/make',
    'b /store/3/sales/make',
    'elsewhere /store/4/sales/make',
  ]);
  expect(await outbox()).toEqual({});
  expect(store.getState().offline).toMatchObject({ rows: [], sending: false });
  expect(store.getState().sales.sales.map(({ saleClientId }) => saleClientId)).toEqual(['b']);
  expect(told).toEqual([3, 4]);
});

test('a sale on credit that was delivered late raises what its customer owes', async () => {
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  store.dispatch(setCustomers([{ customerId: 7, customerName: 'Ana', owes: '10.00' }]));
  const row = queueRow('a');
  await waitingList.add({ ...row, body: { ...row.body, customerId: 7 } });
  surprises.a = (record) => {
    record();
    return answer(200, { success: true, data: { sale: { saleId: 1 }, customerOwes: '39.00' } });
  };
  await sender.runSync();
  expect(store.getState().customers.customers).toMatchObject([{ owes: '39.00' }]);
});

test('a repeated answer to such a sale does not undo what the customer has paid since', async () => {
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  const row = queueRow('a');
  await waitingList.add({ ...row, body: { ...row.body, customerId: 7 } });
  surprises.a = (record) => {
    record();
    return NO_ANSWER;
  };
  await sender.runSync();
  store.dispatch(setCustomers([{ customerId: 7, customerName: 'Ana', owes: '0.00' }]));
  surprises.a = () =>
    answer(200, { success: true, data: { sale: { saleId: 1 }, customerOwes: '39.00' } });
  now += MINUTE;
  await sender.runSync();
  expect(await outbox()).toEqual({});
  expect(store.getState().customers.customers).toMatchObject([{ owes: '0.00' }]);
});

test('a server error holds the rest back for a growing time, for forced passes too', async () => {
  await queue('a', 'b', 'c');
  surprises.b = () => answer(500);
  await sender.runSync();
  expect(await outbox()).toEqual({ b: 'waiting 1', c: 'waiting 0' });

  now += MINUTE - 1;
  await sender.runSync(true);
  expect(requests).toHaveLength(2);

  now += 1;
  surprises.b = () => answer(200, { success: 'true' });
  await sender.runSync();
  expect(requests).toHaveLength(3);
  now += 2 * MINUTE - 1;
  await sender.runSync();
  expect(requests).toHaveLength(3);
  now += 1;
  await sender.runSync();
  expect(await outbox()).toEqual({});
});

test('a missing answer delays only ordinary passes, and offline only forced ones run', async () => {
  await queue('a');
  surprises.a = () => NO_ANSWER;
  await sender.runSync();
  await sender.runSync();
  expect(requests).toHaveLength(1);
  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  now += MINUTE;
  await sender.runSync();
  expect(requests).toHaveLength(1);
  await sender.runSync(true);
  expect(await outbox()).toEqual({});
});

test('a sale that keeps getting lost on a good line is tried again at once, then ever later', async () => {
  await queue('a');
  const triedAt: number[] = [];
  const start = now;
  const sendOnGoodLine = async (send: () => Promise<void>) => {
    let back: Promise<void> | undefined;
    surprises.a = () => {
      triedAt.push((now - start) / MINUTE);
      // The service answers something else before the pass has ended.
      back = sendOnGoodLine(() => sender.lineIsBack(false));
      return NO_ANSWER;
    };
    await send();
    await back;
  };
  for (; now < start + 60 * MINUTE; now += MINUTE) await sendOnGoodLine(() => sender.runSync());
  expect(triedAt).toEqual([0, 0, 2, 7, 22, 37, 52]);

  surprises = {};
  await sender.lineIsBack(true);
  expect(await outbox()).toEqual({});
});

test('a line that loses a request now and then does not hold a day of sales back for hours', async () => {
  await queue(...Array.from({ length: 40 }, (_, place) => `s${place}`));
  let back: Promise<void> | undefined;
  for (let place = 7; place < 40; place += 7) {
    surprises[`s${place}`] = () => {
      // Anything else is answered right after.
      back = sender.lineIsBack(false);
      return NO_ANSWER;
    };
  }
  await sender.runSync();
  for (let last: typeof back; last !== back; ) {
    last = back;
    await last;
  }
  expect(await outbox()).toEqual({});
});

test('a sale that the service always fails at does not keep the later ones from it', async () => {
  await queue('odd', 'good');
  const fail = () => {
    surprises.odd = fail;
    return answer(500);
  };
  fail();
  for (let minute = 0; minute < 60; minute += 1, now += MINUTE) await sender.runSync();
  expect([...recorded.keys()]).toEqual(['good']);
});

test('a refused sign-in ends the pass; the next one that runs through clears the flag', async () => {
  await queue('a', 'b');
  surprises.a = () => answer(401);
  await sender.runSync();
  expect(await outbox()).toEqual({ a: 'waiting 1', b: 'waiting 0' });
  expect(store.getState().offline.needsSignIn).toBe(true);
  await sender.runSync();
  expect(await outbox()).toEqual({});
  expect(store.getState().offline.needsSignIn).toBe(false);
});

test('a refused sale keeps the reason and waits for its retry, while others go on', async () => {
  await queue('a', 'b');
  surprises.a = () => answer(422, { success: false, message: 'No such item' });
  await sender.runSync();
  await sender.runSync();
  expect(requests).toHaveLength(2);
  expect(await waitingList.get('a')).toMatchObject({ status: 'failed', lastError: 'No such item' });
  await waitingList.retryFailed('a');
  await sender.runSync(true);
  expect([...recorded.keys()]).toEqual(['b', 'a']);
});

test('a store that asks for its code is skipped until the code passed', async () => {
  await queue('a', 'b');
  await waitingList.add(queueRow('elsewhere', { storeId: 4 }));
  surprises.a = () => answer(403, { errorCode: 'store_code_required' });
  await sender.runSync();
  expect(await outbox()).toEqual({ a: 'waiting 1', b: 'waiting 0' });
  expect([...recorded.keys()]).toEqual(['elsewhere']);
  expect(storeCodeGate.snapshot().pending).toEqual([3]);
  storeCodeGate.resolved(3);
  await sender.runSync(true);
  expect(await outbox()).toEqual({});
});

describe('a sale is recorded exactly once', () => {
  test('when the answer to its first send was lost', async () => {
    await queue('a');
    surprises.a = (record) => {
      record();
      return NO_ANSWER;
    };
    await sender.runSync();
    expect(await outbox()).toEqual({ a: 'waiting 1' });
    await sender.runSync(true);
    expect([...recorded.keys()]).toEqual(['a']);
    expect(await outbox()).toEqual({});
  });

  test('when the app was closed during the send', async () => {
    await queue('a');
    await new Promise<void>((closed) => {
      surprises.a = (record) => {
        record();
        closed();
        return new Promise<never>(() => {});
      };
      void sender.runSync();
    });
    expect(await outbox()).toEqual({ a: 'sending 0' });

    const afterRestart = createSender(() => now);
    await waitingList.recoverAfterRestart(5);
    await afterRestart.runSync(true);
    expect(requests).toHaveLength(2);
    expect([...recorded.keys()]).toEqual(['a']);
    expect(await outbox()).toEqual({});
  });

  test('when another tab was closed during the send', async () => {
    await queue('a');
    await waitingList.update('a', { status: 'sending' });
    jest.spyOn(mockPhone, 'queueForUser').mockRejectedValueOnce(new Error('in use'));
    await expect(waitingList.recoverAfterRestart(5)).rejects.toThrow('in use');
    await sender.runSync();
    expect(requests).toHaveLength(1);
    expect(await outbox()).toEqual({});
  });

  test('when several passes are asked for at once', async () => {
    await queue('a', 'b');
    await Promise.all([sender.runSync(true), sender.runSync(true), sender.runSync()]);
    expect(requests).toHaveLength(2);
  });
});

test("a change of user ends the pass, and nobody sends another's sales", async () => {
  await queue('a', 'b');
  surprises.a = (record) => {
    signIn(9);
    return record();
  };
  await sender.runSync();
  await sender.runSync(true);
  expect([...recorded.keys()]).toEqual(['a']);
  expect(await outbox()).toEqual({ b: 'waiting 0' });
  expect(store.getState().offline).toMatchObject({ rows: [], otherUsersWaiting: 1 });
  signIn(5);
  await sender.runSync(true);
  expect(await outbox()).toEqual({});
});

test('a failing phone storage ends the pass quietly and the next pass goes on', async () => {
  await queue('a');
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(mockPhone, 'queueForUser').mockRejectedValueOnce(new Error('disk full'));
  await sender.runSync();
  expect(log).toHaveBeenCalledWith('The sender stopped: disk full');
  expect(store.getState().offline.sending).toBe(false);
  await sender.runSync();
  expect(await outbox()).toEqual({});
  log.mockRestore();
});
