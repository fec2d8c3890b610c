/*
 * Sends sales through the real waiting list and sender, with a test database as the phone and a
 * replaced fetch as the service. A sale is written down first, then sent, and then taken off the
 * list, kept for later or held, depending on the answer. The service keeps one sale per client id,
 * so comparing what it received with what it made shows whether a repeated send could sell twice.
 * In a store with an approved ZRA status, a sale without an answer is held for the user to decide,
 * and not queued.
 */
import { savedCopies } from '../../offline/savedCopies';
import { runSync } from '../../offline/sender';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { openTestStore } from '../../offline/testing/nodeSqlite';
import { waitingList } from '../../offline/waitingList';
import type { Sale, SaleRequestBody, Store, User } from '../../state/records';
import { setUser } from '../../state/slices/authenticationSlice';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import type { SaleSubmission } from '../sending/submission';
import { cancelHeldSale, retryHeldSale, submitSale } from '../sending/submitSale';

/**
 * Jest lifts its mock calls above the imports and lets their factories use only outer variables
 * whose names begin with mock. The factory reads this one at each call, so every test gets its own
 * new database.
 */
let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../server/accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));
jest.mock('../../platform/random', () => ({
  randomUuid: () => jest.requireActual('node:crypto').randomUUID(),
}));

const SHOP = { storeId: 3, storeName: 'Shop' } as Store;
const ZRA_SHOP = { ...SHOP, storeZraStatus: 'approved' } as Store;

const submission = (shop: Store): SaleSubmission => ({
  store: shop,
  user: { id: 5, firstName: 'Grace', lastName: 'Banda' } as User,
  saleItems: [],
  amountPaid: '100',
  paymentMethod: '01',
  mobileMoneyProviderId: null,
  mobileMoneyProviderName: null,
  customerId: null,
  customer: null,
});

/** The sales the service made, by client id, and every body it was sent. */
let made: Map<string, Partial<Sale>>;
let received: SaleRequestBody[];
/** What it answers in place of the sale, the next answer first. */
let answers: [status: number, body: unknown][];

beforeEach(async () => {
  mockPhone = await openTestStore();
  made = new Map();
  received = [];
  answers = [];
  savedCopies.setUser(5);
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setOnline());
  storeCodeGate.clear();
  jest.spyOn(console, 'error').mockImplementation();
  // The body is recorded before anything can fail, so a lost request counts as received too.
  // Status 0 stands for a broken connection, and any other status below 300 makes the sale even
  // when the answer says otherwise. That is the case in which the phone cannot know that the sale
  // exists.
  global.fetch = (async (_address: string, { body }: RequestInit) => {
    const sent = JSON.parse(String(body)) as SaleRequestBody;
    received.push(sent);
    const id = sent.clientSaleId;
    const [status, answer] = answers.shift() ?? [200, null];
    if (status === 0) throw new Error('network down');
    if (status < 300 && !made.has(id)) made.set(id, { saleId: made.size + 1 });
    const sale = { success: true, data: { sale: made.get(id), customerOwes: 12 } };
    return { status, text: async () => JSON.stringify(answer ?? sale) };
  }) as typeof fetch;
});
afterEach(() => jest.restoreAllMocks());

/**
 * Gives work that nobody awaits, such as a sender started by coming back online, time to finish.
 */
const settle = () => new Promise((done) => setTimeout(done, 50));
const rows = () => waitingList.allRows();

it('has the sale on the phone before it sends anything, and lets go once it is made', async () => {
  const rowsAtSend: string[] = [];
  const send = global.fetch;
  // Looks at the list at the moment of the request, which proves that the row was written before
  // the sending and not merely by the end.
  global.fetch = (async (...request: Parameters<typeof fetch>) => {
    rowsAtSend.push(...(await rows()).map(({ status }) => status));
    return send(...request);
  }) as typeof fetch;
  expect(await submitSale(submission(SHOP))).toMatchObject({
    kind: 'sent',
    sale: { saleId: 1 },
    customerOwes: '12.00',
  });
  expect(rowsAtSend).toEqual(['sending']);
  expect(await rows()).toEqual([]);
});

it('sends nothing that it could not write down', async () => {
  // When the row cannot be written nothing may go out, because a lost answer would then leave no
  // id to send the sale under again.
  mockPhone.queuePut = async () => {
    throw new Error('disk full');
  };
  expect(await submitSale(submission(SHOP))).toMatchObject({ kind: 'not-saved' });
  expect(received).toEqual([]);
});

// None of these answers tells for certain whether the sale was made, so it has to stay on the list
// and go out again.
it.each<[string, [number, unknown]]>([
  ['no answer', [0, null]],
  ['a server error', [502, '<html>']],
  ['a refusal with status 200', [200, { success: false }]],
  ['a success without a sale', [200, { success: true, data: {} }]],
  ['a success without data', [200, { success: true }]],
])('after %s it keeps the sale and never makes it twice', async (_, answer) => {
  answers = [answer];
  const result = await submitSale(submission(SHOP));
  expect(result).toMatchObject({ kind: 'queued', sale: { offlineStatus: 'waiting' } });
  // A failed send can leave the app marked as offline, so it is set online again before the sender
  // runs.
  store.dispatch(setOnline());
  await settle();
  await runSync(true);
  await settle();
  expect(await rows()).toEqual([]);
  // Both the client id and the time of sale stay the same over all sends. A new id would make a
  // second sale.
  expect(new Set(received.map(({ clientSaleId }) => clientSaleId)).size).toBe(1);
  expect(new Set(received.map(({ soldAt }) => soldAt)).size).toBe(1);
  expect(made.size).toBe(1);
});

it('asks no dead network', async () => {
  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  expect(await submitSale(submission(SHOP))).toMatchObject({ kind: 'queued' });
  expect(received).toEqual([]);
  // The mark is also in the body, so the service is told that the sale was made offline.
  expect(await rows()).toMatchObject([
    { status: 'waiting', madeOffline: true, body: { madeOffline: true } },
  ]);
});

it('lets go of a refused sale', async () => {
  // A 422 is a clear no to a first send: the sale was not made, so the row can go and the reasons
  // are shown.
  answers = [[422, { message: 'No', errors: ['Not enough stock'] }]];
  expect(await submitSale(submission(SHOP))).toEqual({
    kind: 'refused',
    message: 'No',
    errors: ['Not enough stock'],
  });
  expect(await rows()).toEqual([]);
});

it.each([
  [401, 'whose session has ended, for the next sign-in'],
  [429, 'for which the service is too busy'],
])('keeps a sale answered %d: %s', async (status) => {
  // These answers turn away the request and not the sale itself, so the row stays, unlike after a
  // 422.
  answers = [[status, {}]];
  expect(await submitSale(submission(SHOP))).toMatchObject({ kind: 'queued' });
  expect(await rows()).toMatchObject([{ status: 'waiting', madeOffline: true }]);
});

it('keeps a sale that a new sign-in has handed to the sender, whatever its first send is told later', async () => {
  const send = global.fetch;
  global.fetch = (async (...request: Parameters<typeof fetch>) => {
    // Recovery runs while the request is still on its way and hands the row to the sender. The
    // late 401 then belongs to a send that no longer owns the row and must not remove it.
    await waitingList.recoverAfterRestart(5);
    return send(...request);
  }) as typeof fetch;
  answers = [[401, {}]];
  expect(await submitSale(submission(SHOP))).toMatchObject({ kind: 'queued' });
  expect(await rows()).toMatchObject([{ status: 'waiting' }]);
});

it('waits for the access code of a store, and holds the sender back meanwhile', async () => {
  answers = [[403, { errorCode: 'store_code_required', message: 'Code' }]];
  expect(await submitSale(submission(SHOP))).toMatchObject({ kind: 'queued' });
  // The store now waits for its code, and the sender must leave its sales alone until then.
  // Otherwise it would run into the same 403 again.
  expect(storeCodeGate.snapshot().pending).toEqual([3]);
  expect(storeCodeGate.senderMaySend(3)).toBe(false);
  expect(await rows()).toMatchObject([{ status: 'waiting' }]);
});

it('counts a sale as made even when the phone cannot take it off its list', async () => {
  // Both ways of taking the row off the list fail once. The sale still counts as sent, the sender
  // later sends the leftover row again, and the service finds the known id: two bodies, one sale.
  for (const change of ['deliveredPut', 'queueDelete'] as const) {
    jest.spyOn(mockPhone, change).mockRejectedValueOnce(new Error('disk busy'));
  }
  expect(await submitSale(submission(ZRA_SHOP))).toMatchObject({ kind: 'sent' });
  await settle();
  expect(await rows()).toEqual([]);
  expect(received).toHaveLength(2);
  expect(made.size).toBe(1);
});

describe('in a store that reports to the tax authority', () => {
  // Loses the first answer so that the sale ends up held, and returns its client id. The check of
  // the kind also narrows the type, as only that result is sure to carry the id here.
  const hold = async () => {
    answers = [[0, null]];
    const result = await submitSale(submission(ZRA_SHOP));
    if (result.kind !== 'zra-no-answer') throw new Error(`held expected, not ${result.kind}`);
    expect(await rows()).toMatchObject([{ status: 'held' }]);
    return result.clientSaleId;
  };
  const cancelledIds = () => mockPhone.metaGet<string[]>('cancelledSaleIds');

  it('holds a sale without an answer and sends it again under its id, also while offline', async () => {
    const id = await hold();
    // The lost answer has marked the app as offline. A retry by hand is sent all the same, whereas
    // a new sale would only be queued.
    expect(store.getState().offline.isOffline).toBe(true);
    expect(await retryHeldSale(id, ZRA_SHOP)).toMatchObject({ kind: 'sent' });
    expect(received.map(({ clientSaleId }) => clientSaleId)).toEqual([id, id]);
    expect(await rows()).toEqual([]);
  });

  // The first send may have reached the service before its answer was lost, so a later refusal
  // does not prove that there is no sale. The row goes, but the id is kept among the cancelled
  // ones.
  it.each<[number, unknown]>([
    [401, {}],
    [422, {}],
    [403, { errorCode: 'store_code_required' }],
  ])('remembers a held sale that is refused with %d: it may exist', async (status, body) => {
    const id = await hold();
    answers = [[status, body]];
    expect(await retryHeldSale(id, ZRA_SHOP)).toMatchObject({ kind: 'refused' });
    expect(await rows()).toEqual([]);
    expect(await cancelledIds()).toEqual([id]);
  });

  it('remembers a cancelled sale, and no longer knows it afterwards', async () => {
    const id = await hold();
    await cancelHeldSale(id);
    expect(await cancelledIds()).toEqual([id]);
    // Cancelling removes the row, so a retry finds nothing to send and is refused on the phone
    // itself.
    expect(await retryHeldSale(id, ZRA_SHOP)).toMatchObject({
      kind: 'refused',
      message: 'This sale is no longer on this phone.',
    });
  });
});
