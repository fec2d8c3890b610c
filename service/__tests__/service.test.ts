/** @jest-environment node */
import { createHash, randomUUID } from 'node:crypto';
import { request } from 'node:http';
import { purchaseLineAmounts } from '../../src/state/money';
import { SAMPLE_PASSWORD } from '../samples/people';
import { type Service, startService } from '../server';

interface Answer {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: each answer has a shape of its own, checked by the expectations
  body: any;
}

/**
 * One service runs for the whole file; the reset before each test brings its data back to the
 * start, so no test may count on what another one left.
 */
let service: Service;

beforeAll(async () => {
  service = await startService({ quiet: true });
});
afterAll(() => service.stop());
beforeEach(() => ask('POST', '/practice/reset', {}));

/** Node's own client: the app's test setup puts React Native's `fetch` in the place of the real one. */
const send = (method: string, path: string, headers: Record<string, string>, body?: string) =>
  new Promise<{ status: number; text: string }>((answered, failed) => {
    // The promise does not see an error thrown inside this async callback. Without the catch, a
    // connection that breaks in the middle of the body would leave the test waiting until its
    // timeout.
    const sent = request(`${service.url}${path}`, { method, headers }, async (answer) => {
      try {
        let text = '';
        // Setting the encoding on the stream keeps a character whole when its bytes arrive in two
        // pieces.
        for await (const piece of answer.setEncoding('utf8')) text += piece;
        answered({ status: answer.statusCode ?? 0, text });
      } catch (error) {
        failed(error);
      }
    });
    sent.on('error', failed).end(body);
  });

/**
 * An answer that is not JSON becomes null instead of an error, so a test can still look at its
 * status, as the one for an HTML page does.
 */
const parsed = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
};

const ask = async (
  method: string,
  path: string,
  body?: unknown,
  more: Record<string, string> = {},
): Promise<Answer> => {
  // The caller's headers come last and so win over the two defaults. Without a body,
  // JSON.stringify gives undefined and the request is sent with none.
  const headers = { Accept: 'application/json', 'Content-Type': 'application/json', ...more };
  const { status, text } = await send(method, path, headers, JSON.stringify(body));
  return { status, body: parsed(text) };
};

/**
 * Binds a token and a device to a function that calls the API, adding the version prefix to each
 * path. Everyone shares one device id unless a test names another.
 */
const as = (token: string, device = 'device-of-the-tests') => {
  const headers = { Authorization: `Bearer ${token}`, 'X-Device-Id': device };
  return (method: string, path: string, body?: unknown) =>
    ask(method, `/api/v3${path}`, body, headers);
};

/**
 * Works for people whose password is enough. Someone with a second step gets a challenge instead
 * of a token, and the tests for that go through the mailed code.
 */
const signIn = async (name: string) => {
  const { body } = await ask('POST', '/api/v3/auth/login', {
    email: `${name}@pembra.test`,
    password: SAMPLE_PASSWORD,
  });
  return as(body.data.accessToken);
};

const newestMail = async (to: string): Promise<{ text: string; link: string }> =>
  (await ask('GET', `/practice/mail?to=${to}`)).body.mails[0];

/**
 * Takes the first six digits in a row from the newest mail. A mail without them gives an empty
 * string, which the service then has to refuse.
 */
const mailedCode = async (to: string): Promise<string> =>
  /\d{6}/.exec((await newestMail(to)).text)?.[0] ?? '';

/**
 * Reads the service's records through a practice route that takes no token, so a test can check
 * stock or sales without signing in. The kind serves both as the path and as the key in the
 * answer.
 */
const recorded = async (kind: string, storeId = 1) =>
  (await ask('GET', `/practice/${kind}?storeId=${storeId}`)).body[kind];

/**
 * A line at 10 apiece with 100 handed over. The client id is made anew on each call: sending the
 * same object twice repeats one sale, while calling this twice makes two. Fields in more replace
 * the defaults.
 */
const saleOf = (businessItemId: number, itemQuantity: number, more: object = {}) => ({
  saleItems: [
    { businessItemId: String(businessItemId), itemQuantity, itemPrice: 10, itemTaxRate: 0.16 },
  ],
  paymentMethod: '01',
  amountPaid: '100',
  clientSaleId: randomUUID(),
  ...more,
});

describe('accounts', () => {
  it('takes a newcomer from registering to a first store', async () => {
    const person = {
      firstName: 'Ana',
      lastName: 'Lungu',
      email: 'ana@pembra.test',
      password: 'secret99',
    };
    expect((await ask('POST', '/api/v3/auth/register', person)).body.success).toBe(true);
    // The password is right, yet the login has to fail until the link in the mail has been opened;
    // the same login succeeds after that.
    const early = await ask('POST', '/api/v3/auth/login', person);
    expect(early.body.errorCode).toBe('email_not_verified');

    await ask('GET', (await newestMail(person.email)).link);
    const { body } = await ask('POST', '/api/v3/auth/login', person);
    const ana = as(body.data.accessToken);
    const store = {
      storeName: 'Ana Foods',
      storeDescription: 'Food',
      storeCountry: 'ZM',
      storeCurrency: 'ZMW',
      storeTpin: '',
      storeAddress: 'Ndola',
      storeTypeId: 1,
      storeAllowNegativeStock: 1,
    };
    // The prefix ANA is not sent with the store; the service derives it, and the expectation ties
    // it to the name Ana Foods.
    const made = await ana('POST', '/stores/create', store);
    expect(made.body.data.store).toMatchObject({ role: 'Store Owner', storeSkuPrefix: 'ANA' });
    expect((await ana('GET', '/stores/mine')).body.data.stores).toHaveLength(1);
  });

  it('asks for the second step once on each device', async () => {
    const login = { email: 'ruth@pembra.test', password: SAMPLE_PASSWORD };
    const device = { 'X-Device-Id': 'phone-of-ruth-0001' };
    const { body } = await ask('POST', '/api/v3/auth/login', login, device);
    expect(body).toMatchObject({ errorCode: 'two_factor_required', sentTo: login.email });

    // The device header goes with the code as well, because passing the second step is remembered
    // for that device; the last login of the test relies on it.
    const check = (code: string) =>
      ask(
        'POST',
        '/api/v3/auth/two-factor/verify',
        { challengeId: body.challengeId, code },
        device,
      );
    const code = await mailedCode(login.email);
    // Picks a code that is sure to be wrong, even if the mailed one happens to be 000000. The
    // right code is tried afterwards, so one mistake must not use up the challenge.
    expect((await check(code === '000000' ? '000001' : '000000')).status).toBe(422);
    expect((await check(code)).body.data.accessToken).toEqual(expect.any(String));
    expect((await ask('POST', '/api/v3/auth/login', login, device)).body.success).toBe(true);
  });

  it('ends the other sessions when a password is reset, and only for the right code', async () => {
    // This session is opened before the reset, so that its token can be shown to have ended with a
    // 401 at the end.
    const owner = await signIn('owner');
    const email = 'owner@pembra.test';
    await ask('POST', '/api/v3/auth/reset-password/request-code', { email });
    const change = (resetCode: string) =>
      ask('POST', '/api/v3/auth/reset-password/change-password', {
        email,
        resetCode,
        password: 'another99',
      });
    // Five digits can never equal a mailed code of six. The right code must still work after this
    // failed try.
    expect((await change('12345')).body.success).toBe(false);
    expect((await change(await mailedCode(email))).body.data.user.emailAddress).toBe(email);
    expect((await owner('GET', '/auth/me')).status).toBe(401);
  });

  it('gives a token for a Google code only with the verifier it was asked with', async () => {
    const verifier = 'v'.repeat(64);
    // This is the PKCE scheme: the service first sees only the SHA-256 of the verifier, in
    // base64url, and later compares it with the verifier sent along with the code.
    const challenge = createHash('sha256').update(verifier).digest('base64url');
    const start = `/api/v3/auth/google/redirect?client=mobile&code_challenge=${challenge}&code_challenge_method=S256`;
    // The page offers a code for each account it lists, and the test needs two of them: one for
    // the wrong verifier and one for the right one.
    const codes = [...(await send('GET', start, {})).text.matchAll(/google\?code=([\w-]+)/g)].map(
      (m) => m[1],
    );
    const exchange = (code?: string, code_verifier = verifier) =>
      ask('POST', '/api/v3/auth/google/exchange', { code, code_verifier });
    expect((await exchange(codes[0], 'x'.repeat(64))).body.success).toBe(false);
    // A second code is used here, so the result does not depend on whether the failed exchange has
    // spent the first. Using this one again must fail.
    expect((await exchange(codes[1])).body.data.accessToken).toEqual(expect.any(String));
    expect((await exchange(codes[1])).body.success).toBe(false);
  });

  it('links a device once and signs it out again', async () => {
    const owner = await signIn('owner');
    const { code } = (await ask('GET', '/practice/link-device')).body;
    expect((await owner('GET', `/auth/device-links/${code}`)).body.data.platform).toBe('Linux');
    expect((await owner('POST', `/auth/device-links/${code}/approve`)).body.success).toBe(true);
    // Approving works once; the repeat has to be refused, or one code could let in a second
    // device.
    expect((await owner('POST', `/auth/device-links/${code}/approve`)).body.success).toBe(false);
    const listed = async () => (await owner('GET', '/auth/device-links/devices')).body.data.devices;
    // After the approval the list holds the owner's own device and the new one, so the one that is
    // not current is the linked one. Signing it out leaves a list of one.
    const linked = (await listed()).find((device: { isCurrent: boolean }) => !device.isCurrent);
    await owner('DELETE', `/auth/device-links/devices/${linked.id}`);
    expect(await listed()).toHaveLength(1);
  });
});

describe('rights', () => {
  // An unknown token gets 401, while a known person without the right gets 403. The paths are
  // given without the API prefix.
  it.each([
    ['nobody', 'GET', '/store/1/sales', 401],
    ['ruth', 'GET', '/store/1/sales', 403],
    ['joseph', 'POST', '/store/1/sales/make', 403],
    ['grace', 'POST', '/store/1/business-items/create', 403],
    ['grace', 'PUT', '/stores/archive/1', 403],
    ['grace', 'PUT', '/store/1/security', 403],
  ])('keeps %s from %s %s', async (name, method, path, status) => {
    let person = as('no-such-token');
    // This person has a second step, so the token comes from the mailed code instead of signIn.
    if (name === 'ruth') {
      const login = { email: 'ruth@pembra.test', password: SAMPLE_PASSWORD };
      const { challengeId } = (await ask('POST', '/api/v3/auth/login', login)).body;
      const code = await mailedCode(login.email);
      const { body } = await ask('POST', '/api/v3/auth/two-factor/verify', { challengeId, code });
      person = as(body.data.accessToken);
    } else if (name !== 'nobody') {
      person = await signIn(name);
    }
    // The requests that write send an empty object, so a 403 also shows that rights are checked
    // before the content is; otherwise a complaint about missing fields could come first.
    expect((await person(method, path, method === 'GET' ? undefined : {})).status).toBe(status);
  });

  it('hides what items cost from assistants', async () => {
    const grace = await signIn('grace');
    const { businessItems } = (await grace('GET', '/store/1/business-items')).body.data;
    expect(
      businessItems.every(
        (item: { businessItemCostPrice: null }) => item.businessItemCostPrice === null,
      ),
    ).toBe(true);
  });

  it('has the reports in the menu of whoever may only make one of stock', async () => {
    const [owner, joseph] = await Promise.all([signIn('owner'), signIn('joseph')]);
    const { features } = (await owner('GET', '/store/1/assistants/roles')).body.data;
    const { featureId } = features.find(
      ({ name }: { name: string }) => name === 'reports.storage_centers',
    );
    // Takes the second entry of the list for the assistant who signs in above, so this rests on
    // the order of the sample people.
    const [, { personnelId }] = (await owner('GET', '/store/1/assistants')).body.data;
    const rights = `/store/1/assistants/${personnelId}/permissions`;
    // The list sent replaces the rights held before, which is why the menu below shrinks to the
    // home and the reports.
    await owner('PUT', rights, { featureIds: [featureId] });

    const { sections } = (await joseph('GET', '/store/1/navigation')).body.data;
    // toMatchObject wants arrays of the same length, so a third section or a second item in one of
    // these would fail the test.
    expect(sections).toMatchObject([
      { items: [{ target: { screen: 'home' } }] },
      { items: [{ target: { screen: 'reports' } }] },
    ]);
  });

  it('asks an assistant for the code of the store, one device at a time', async () => {
    const grace = await signIn('grace');
    const refused = await grace('GET', '/store/3/sales');
    expect(refused).toMatchObject({
      status: 403,
      body: { errorCode: 'store_code_required', storeId: 3 },
    });
    // The code is mailed only on request, so this call has to come before mailedCode reads the
    // newest mail.
    await grace('POST', '/store/3/access-code/request');
    await grace('POST', '/store/3/access-code/verify', {
      code: await mailedCode('grace@pembra.test'),
    });
    expect((await grace('GET', '/store/3/sales')).status).toBe(200);
    expect((await grace('GET', '/store/3/access-code')).body.data.passUntil).toEqual(
      expect.any(String),
    );
  });
});

describe('selling', () => {
  it('makes one sale of a repeated client id, also when they race', async () => {
    const grace = await signIn('grace');
    const before = (await recorded('items')).find(
      (item: { businessItemId: number }) => item.businessItemId === 1,
    );
    const sale = saleOf(1, 3);
    // Three copies of one request are sent without waiting, so the service handles them while none
    // is known to be finished. They must agree on one sale id, and the stock may drop by 3, not by
    // 9.
    const answers = await Promise.all(
      [1, 2, 3].map(() => grace('POST', '/store/1/sales/make', sale)),
    );
    expect(new Set(answers.map(({ body }) => body.data.sale.saleId)).size).toBe(1);
    const after = (await recorded('items')).find(
      (item: { businessItemId: number }) => item.businessItemId === 1,
    );
    expect(Number(before.stockLevel) - Number(after.stockLevel)).toBe(3);
  });

  it('raises what a customer owes by the unpaid part', async () => {
    const owner = await signIn('owner');
    const { customers } = (await owner('GET', '/store/1/customers')).body.data;
    const agnes = customers.find(
      (row: { customerName: string }) => row.customerName === 'Agnes Tembo',
    );
    // Two at 10 make 20 and 5 is paid, so the debt grows by 15. The second request leaves the
    // customer out, since JSON drops a key that is undefined, and a debt without a customer is
    // refused.
    const onCredit = { paymentMethod: '03', amountPaid: '5', customerId: agnes.customerId };
    const { body } = await owner('POST', '/store/1/sales/make', saleOf(1, 2, onCredit));
    expect(Number(body.data.customerOwes)).toBeCloseTo(Number(agnes.owes) + 15);
    const toNobody = await owner(
      'POST',
      '/store/1/sales/make',
      saleOf(1, 2, { ...onCredit, customerId: undefined }),
    );
    expect(toNobody.status).toBe(422);
  });

  it('records a payment once, and pays off the oldest debts first', async () => {
    const owner = await signIn('owner');
    const added = await owner('POST', '/store/1/customers/add', { customerName: 'Mary' });
    const { customerId } = added.body.data.customer;
    const path = `/store/1/customers/${customerId}`;
    // The debts are set up from old to new: 10 as the opening balance, then sales of 20 and 30,
    // which is 60 in all.
    await owner('PUT', `${path}/opening-balance`, { amount: '10.00', asAt: '2024-01-31' });
    const onCredit = { paymentMethod: '02', amountPaid: '0', customerId };
    const first = await owner('POST', '/store/1/sales/make', saleOf(1, 2, onCredit));
    await owner('POST', '/store/1/sales/make', saleOf(1, 3, onCredit));

    const payment = { amount: '25.00', method: '01', clientPaymentId: randomUUID() };
    // The 25 pays the opening 10 and then 15 of the first sale's 20, leaving 35 owed. Sending the
    // same client id again answers 200 instead of 201, with the same data and no second payment.
    const { status, body } = await owner('POST', `${path}/payments`, payment);
    const again = await owner('POST', `${path}/payments`, payment);
    expect([status, again.status]).toEqual([201, 200]);
    expect(again.body.data).toEqual(body.data);
    expect(body.data.customer.owes).toBe('35.00');
    expect(body.data.payment.allocations).toMatchObject([
      { openingBalance: true, amount: '10.00' },
      { saleId: first.body.data.sale.saleId, amount: '15.00' },
    ]);

    // One cent above the 35 still owed. It needs a new client id, or it would be taken for a
    // repeat of the first payment and not be judged by its amount.
    const tooMuch = { ...payment, amount: '35.01', clientPaymentId: randomUUID() };
    expect((await owner('POST', `${path}/payments`, tooMuch)).status).toBe(422);
    const { customerPaymentId } = body.data.payment;
    // Deleting the payment also undoes how it was shared out, so the debt is back at 60.
    const deleted = await owner('DELETE', `${path}/payments/${customerPaymentId}`);
    expect(deleted.body.data.customer.owes).toBe('60.00');
  });

  it('gives an invited person what the owner ticked, once they accept', async () => {
    const [owner, joseph] = await Promise.all([signIn('owner'), signIn('joseph')]);
    const { features } = (await owner('GET', '/store/2/assistants/roles')).body.data;
    const sales = features.find(({ name }: { name: string }) => name === 'sale.list');
    const [found] = (await owner('POST', '/store/2/assistants/search', { query: 'joseph' })).body
      .data;
    const invite = `/store/2/assistants/invite/${found.id}`;
    // The order matters: the two refused tries come first and must leave no invitation behind,
    // since the third has to succeed. The fourth is refused because that invitation is then open.
    expect((await joseph('POST', invite, { featureIds: [sales.featureId] })).status).toBe(403);
    expect((await owner('POST', invite, { featureIds: [] })).status).toBe(422);
    expect((await owner('POST', invite, { featureIds: [sales.featureId] })).status).toBe(200);
    expect((await owner('POST', invite, { featureIds: [sales.featureId] })).status).toBe(422);

    const [invitation] = (await joseph('GET', '/stores/invitations')).body.data;
    const answer = { ...invitation, requestStatus: 'accepted' };
    // An invitation can be answered only by the person invited. For the owner it does not exist,
    // hence 404, and it must still be open for the next call.
    expect((await owner('POST', '/stores/action-invite', answer)).status).toBe(404);
    expect((await joseph('POST', '/stores/action-invite', answer)).status).toBe(200);
    // toEqual asks for exactly the one feature that was ticked, so a right given by default would
    // show up here.
    expect((await joseph('GET', '/store/2/navigation')).body.data.features).toEqual(['sale.list']);

    await owner('DELETE', `/store/2/assistants/remove/${found.id}`);
    expect((await joseph('GET', '/store/2/navigation')).status).toBe(403);
  });

  it('keeps the drawer of a shift, and lets a manager alone count a forgotten one', async () => {
    const [owner, grace] = await Promise.all([signIn('owner'), signIn('grace')]);
    const opened = await grace('POST', '/store/1/shifts/open', { openingCash: 50, note: null });
    const drawer = `/store/1/shifts/${opened.body.data.shift.shiftId}/drawer`;
    const payIn = { type: 'in', reason: 'change', amount: 20, note: 'Coins' };
    const payOut = { type: 'out', reason: 'shop_expense', amount: 70, note: 'Broom' };
    // The drawer starts at 50 and the 20 paid in makes 70. That is also the most that can be paid
    // out: 70.01 is refused, and 70 leaves 0.
    expect((await grace('POST', drawer, payIn)).body.data.shift.shiftExpectedCash).toBe('70.00');
    expect((await grace('POST', drawer, payOut)).status).toBe(403);
    expect((await owner('POST', drawer, { ...payOut, amount: 70.01 })).status).toBe(422);
    const { shift } = (await owner('POST', drawer, payOut)).body.data;
    expect(shift).toMatchObject({ shiftPaidOut: '70.00', shiftExpectedCash: '0.00' });
    // The second entry is the money paid out, after the 20 paid in. Deleting it puts the 70 back.
    const [, broom] = shift.drawerTransactions;
    const row = `${drawer}/${broom.drawerTransactionId}`;
    expect((await grace('DELETE', row)).status).toBe(403);
    expect((await owner('DELETE', row)).body.data.shift.shiftExpectedCash).toBe('70.00');

    // Store 3 already has a shift in the sample data that was left open. Counting exactly the
    // expected cash gives no variance, and a shift that has been counted cannot be counted again.
    const { shifts } = (await owner('GET', '/store/3/shifts')).body.data;
    const count = `/store/3/shifts/${shifts[0].shiftId}/count`;
    const counted = await owner('POST', count, { closingCash: shifts[0].shiftExpectedCash });
    expect(counted.body.data.shift).toMatchObject({ shiftVariance: '0.00' });
    expect((await owner('POST', count, { closingCash: 1 })).status).toBe(422);
  });

  it('keeps the name on past shifts when their cashier is renamed or leaves', async () => {
    const owner = await signIn('owner');
    const read = async () => (await owner('GET', '/store/1/shifts')).body.data.shifts;
    // The name is taken from the newest shift before the changes; renaming the cashier and then
    // removing them must both leave it as it was recorded.
    const [{ userId, cashierName }] = await read();
    expect(cashierName).toBe('Grace Banda');
    await owner('PUT', `/store/1/assistants/${userId}/name`, { name: 'Till 2' });
    expect((await read())[0]).toMatchObject({ cashierName });
    await owner('DELETE', `/store/1/assistants/remove/${userId}`);
    expect((await read())[0]).toMatchObject({ cashierName });
  });

  it('refuses to sell past the stock, yet takes in what was sold offline', async () => {
    const owner = await signIn('owner');
    const padlock = (await recorded('items', 2)).find(
      (item: { stockLevel: string }) => item.stockLevel === '2',
    );
    // The item has 2 left and 3 are sold. Both requests carry the same client id, so the refused
    // one must not be remembered as a sale.
    const sale = saleOf(padlock.businessItemId, 3);
    expect((await owner('POST', '/store/2/sales/make', sale)).body.errors[0]).toMatch(
      /^Only 2 of /,
    );
    // A sale made offline has already happened, so it is recorded and marked as short of stock.
    // Its time comes back as 09:15, the clock time that was sent, and not as 07:15 in UTC.
    const { body } = await owner('POST', '/store/2/sales/make', {
      ...sale,
      madeOffline: true,
      soldAt: '2026-03-04T09:15:00+02:00',
    });
    expect(body.data.sale).toMatchObject({
      saleStockShortOnSync: 1,
      saleCreatedAt: '2026-03-04 09:15:00',
    });
  });

  it('wants an open shift where the store asks assistants for one', async () => {
    const owner = await signIn('owner');
    // Turns off the store's access code, which would otherwise stop the assistant before the
    // question of a shift comes up.
    await owner('PUT', '/store/3/security', { storeRequireAssistantCode: 0 });
    const grace = await signIn('grace');
    const item = (await recorded('items', 3))[0].businessItemId;
    const refused = await grace('POST', '/store/3/sales/make', saleOf(item, 1));
    expect(refused.body.errors).toEqual(['Open a shift before making a sale']);
    await grace('POST', '/store/3/shifts/open', { openingCash: 50, note: null });
    expect((await grace('POST', '/store/3/sales/make', saleOf(item, 1))).status).toBe(200);
    const { shift } = (await grace('GET', '/store/3/shifts/current')).body.data;
    // The shift opens with 50 and one item at 10 is sold. The 100 handed over does not count,
    // because 90 goes back as change.
    expect(shift).toMatchObject({ shiftSalesCount: 1, shiftExpectedCash: '60.00' });
    // The rule is for assistants: the owner sells here without having opened a shift.
    expect((await owner('POST', '/store/3/sales/make', saleOf(item, 1))).status).toBe(200);
  });
});

describe('sales returns', () => {
  it('takes each item back once', async () => {
    const owner = await signIn('owner');
    const { sale } = (await owner('POST', '/store/1/sales/make', saleOf(1, 2))).body.data;
    // The field salesReturnItemId carries the id of the line that was sold, not that of an earlier
    // return.
    const giveBack = (itemQuantity: number) =>
      owner('POST', '/store/1/sales-returns/make', {
        saleId: sale.saleId,
        returnReason: 'damaged',
        salesReturnItems: [{ salesReturnItemId: sale.saleItems[0].saleItemId, itemQuantity }],
      });
    // One of the two comes back for 10.00. After that only one is left, so asking for 2 is
    // refused, and so is a return of nothing.
    expect((await giveBack(1)).body.data.salesReturn).toMatchObject({ cashBack: '10.00' });
    expect((await giveBack(2)).body.errors[0]).toMatch(/^Only 1 of/);
    expect((await giveBack(0)).status).toBe(422);
  });
});

describe('misbehaving', () => {
  const makeSale = '/store/1/sales/make';

  it('records a sale and loses the answer, once', async () => {
    const grace = await signIn('grace');
    // The fault lets the service do its work and then breaks the connection, so the client cannot
    // tell whether the sale was made. It applies to one request, as no times is given, and the
    // retry goes through.
    await ask('POST', '/practice/faults', {
      method: 'POST',
      path: '/store/*/sales/make',
      kind: 'answer-lost',
    });
    const sale = saleOf(1, 1);
    await expect(grace('POST', makeSale, sale)).rejects.toThrow();
    const kept = (await recorded('sales')).filter(
      (row: { saleClientId: string }) => row.saleClientId === sale.clientSaleId,
    );
    expect(kept).toHaveLength(1);
    // The retry sends the same client id and gets the sale that was kept, which is how a phone may
    // safely send again after a lost answer.
    expect((await grace('POST', makeSale, sale)).body.data.sale.saleId).toBe(kept[0].saleId);
    // Both requests are logged: the first without a status, since no answer went out, and the
    // second as a normal 200.
    expect((await ask('GET', `/practice/requests?path=${makeSale}`)).body).toMatchObject({
      count: 2,
      requests: [
        { status: null, fault: 'answer-lost' },
        { status: 200, fault: null },
      ],
    });
  });

  // The columns are the kind of fault, its further settings, and the status and body expected. The
  // HTML page is no JSON, so its body arrives as null.
  it.each([
    ['refuse', { status: 409 }, 409, expect.objectContaining({ success: false })],
    ['error500', {}, 500, { message: 'Server Error' }],
    ['html', {}, 502, null],
  ])(
    'answers %s in the place of the route until told to stop',
    async (kind, more, status, body) => {
      const grace = await signIn('grace');
      await ask('POST', '/practice/faults', { path: '*', kind, times: 'forever', ...more });
      expect(await grace('POST', makeSale, saleOf(1, 1))).toEqual({ status, body });
      expect((await grace('GET', '/auth/me')).status).toBe(status);
      // A fault on * does not reach the practice routes, otherwise it could not be taken away
      // again.
      await ask('DELETE', '/practice/faults');
      expect((await grace('GET', '/auth/me')).status).toBe(200);
    },
  );

  it('gives no answer', async () => {
    // The call needs no token: it gets no answer at all, so the rejected promise comes from the
    // connection and not from a 401.
    await ask('POST', '/practice/faults', { path: '/auth/me', kind: 'no-answer', ms: 0 });
    await expect(ask('GET', '/api/v3/auth/me')).rejects.toThrow();
  });
});

describe('buying', () => {
  it('receives a delivery once, and takes back no more than came', async () => {
    const owner = await signIn('owner');
    // Takes the first record for item 1, the one bought below; the checks on stock depend on that
    // order.
    const stockOf = async () => Number((await recorded('items'))[0].stockLevel);
    const before = await stockOf();
    const made = await owner('POST', '/store/1/purchases/make', {
      purchaseItems: [{ businessItemId: 1, itemQuantity: 4, itemTotal: 500 }],
      amountPaid: 500,
      updateCostPriceItemIds: [1],
    });
    const { purchaseId, purchaseItems } = made.body.data.purchase;
    // The cost price becomes 500 / 4 = 125 as soon as the purchase is made, while the stock stays
    // the same until a delivery is received.
    expect(made.body.data.costPricesUpdated).toEqual([{ businessItemId: 1, costPrice: '125.00' }]);
    expect(await stockOf()).toBe(before);

    const receive = (quantity: number, clientReceiptId: string) =>
      owner('POST', `/store/1/purchases/${purchaseId}/receive`, {
        clientReceiptId,
        lines: [{ purchaseItemId: purchaseItems[0].purchaseItemId, quantity }],
      });
    // The same receipt id is sent twice and counts once: 3 of 4 have come. Receiving 2 more would
    // make 5 and is refused, so the stock is up by 3.
    await receive(3, 'first');
    const repeated = await receive(3, 'first');
    expect(repeated.body.data.purchase.deliveryStatus).toBe('part_received');
    expect((await receive(2, 'second')).status).toBe(422);
    expect(await stockOf()).toBe(before + 3);

    const sendBack = (itemQuantity: number) =>
      owner('POST', '/store/1/purchases-returns/make', {
        purchaseId,
        returnReason: 'damaged',
        purchasesReturnItems: [{ businessItemId: 1, itemQuantity, itemPrice: 125 }],
      });
    // The limit is what was received, not what was ordered: 4 is too many although 4 were bought.
    // After 2 have gone back only 1 is left, so another 2 is refused, and the stock ends at 3 − 2
    // = 1 above the start.
    expect((await sendBack(4)).status).toBe(422);
    expect((await sendBack(2)).status).toBe(200);
    expect((await sendBack(2)).status).toBe(422);
    expect(await stockOf()).toBe(before + 1);
  });
});

it('rounds half a cent of a cost price as the phone does', async () => {
  const owner = await signIn('owner');
  const { body } = await owner('POST', '/store/1/purchases/make', {
    purchaseItems: [{ businessItemId: 1, itemQuantity: 4, itemTotal: 22.22 }],
    amountPaid: 22.22,
    updateCostPriceItemIds: [1],
  });
  // 22.22 / 4 is 5.555, exactly half a cent in decimals, where two ways of rounding could differ
  // by a cent. The phone's own function gives the expected price.
  const { itemPrice } = purchaseLineAmounts(22.22, 0, 4);
  expect(Number(body.data.costPricesUpdated[0].costPrice)).toBe(itemPrice);
});

describe('smart invoices', () => {
  it('stay as they were answered, and only reported sales hold tax', async () => {
    const owner = await signIn('owner');
    const [{ businessItemId, businessItemCostPrice }] = await recorded('items', 2);
    const profit = async () =>
      (await owner('GET', '/store/2/dashboard')).body.data.dashboard.stats.profit.value;
    const sell = async () => {
      const before = await profit();
      const taxed = saleOf(businessItemId, 1);
      Object.assign(taxed.saleItems[0] ?? {}, { itemPrice: 116, itemTaxCode: 'A' });
      const { sale } = (await owner('POST', '/store/2/sales/make', taxed)).body.data;
      // Adding the cost price back to the rise in profit leaves what the sale brought in without
      // its tax. For a price of 116 at 16 % that is 100 when the sale is reported and 116 when it
      // is not.
      const earned = (await profit()) - before + Number(businessItemCostPrice);
      return { id: sale.saleId, receipt: sale.zraReceipt, earned: Math.round(earned) };
    };
    const invoiced = async (id: number) =>
      (await owner('GET', `/store/2/zra/receipt/${id}`)).body.data.fiscalised;

    const reported = await sell();
    expect(reported).toMatchObject({ receipt: { fiscalised: true }, earned: 100 });
    // Changing the tax registration must not touch an invoice already given. A new sale with the
    // same tax code is refused by ZRA, which the receipt's message says.
    await owner('PUT', '/store/2/zra/tax-profile', { registration: 'turnover' });
    expect(await invoiced(reported.id)).toBe(true);
    expect((await sell()).receipt.message).toMatch(/^ZRA refused this sale/);

    // With invoicing off a sale gets no receipt and holds no tax. Turning it on again does not
    // report that sale afterwards.
    await owner('POST', '/store/2/zra/disable');
    const unreported = await sell();
    expect(unreported).toMatchObject({ receipt: null, earned: 116 });
    await owner('POST', '/store/2/zra/enable');
    expect(await invoiced(unreported.id)).toBe(false);
  });
});

describe('stock in several places', () => {
  const stockOf = async (name: string, storeId: number): Promise<number> => {
    const items: { businessItemName: string; stockLevel: string }[] = await recorded(
      'items',
      storeId,
    );
    return Number(items.find((item) => item.businessItemName === name)?.stockLevel);
  };

  it('counts the same items as low in the storage centers and on the home', async () => {
    const owner = await signIn('owner');
    // Reads the same figure from two places, the first storage center and the home, so one
    // comparison covers both.
    const low = async () => {
      const { storageCenters } = (await owner('GET', '/store/1/storage-centers')).body.data;
      const { dashboard } = (await owner('GET', '/store/1/dashboard')).body.data;
      return [storageCenters[0].lowStockCount, dashboard.stats.lowStock.value];
    };
    const before = await low();
    const item = { businessItemName: 'Ice', businessItemSellingPrice: '5', stockLevel: '0' };
    const tracked = {
      businessItemType: 2,
      businessItemMeasurementUnit: 'U',
      businessItemApplicableTax: 'A',
      businessItemStockTrackingEnabled: true,
    };
    const add = (more: object) =>
      owner('POST', '/store/1/business-items/create', { ...item, ...tracked, ...more });
    // With the warning quantity left empty the item is not counted as low, even at a stock of 0.
    // With a warning at 5 the same stock raises both counts by one.
    expect((await add({ businessItemStockLevelWarningQty: '' })).body.success).toBe(true);
    expect(await low()).toEqual(before);
    await add({ businessItemStockLevelWarningQty: '5' });
    expect(await low()).toEqual(before.map((count) => count + 1));
  });

  it('moves stock between centers, and never more than there is', async () => {
    const owner = await signIn('owner');
    const { storageCenters } = (await owner('GET', '/store/1/storage-centers')).body.data;
    const [shop, warehouse] = storageCenters;
    const move = (quantity: number) =>
      owner('POST', '/store/1/storage-center-transfers', {
        fromStorageCenterId: warehouse.storageCenterId,
        toStorageCenterId: shop.storageCenterId,
        lines: [{ businessItemId: 1, quantity }],
      });
    const before = await stockOf('Breakfast Meal 10 kg', 1);
    expect((await move(5)).body.success).toBe(true);
    // The recorded stock grows by the 5 that were moved, so it is the shop's own stock and not the
    // sum over both centers, which a move would leave unchanged.
    expect(await stockOf('Breakfast Meal 10 kg', 1)).toBe(before + 5);
    // The 31 is what the warehouse still has after the 5 have left it, so the check counts the
    // earlier move. The index tells which line of the request is at fault.
    expect((await move(1000)).body.errors).toEqual([{ index: 0, message: 'Only 31 there' }]);
  });

  it('values and counts stock alike everywhere, and archives a center of which only deleted items are left', async () => {
    const owner = await signIn('owner');
    const [shop, warehouse] = (await owner('GET', '/store/1/storage-centers')).body.data
      .storageCenters;
    const { stockTotals } = (await owner('GET', '/store/1/inventory')).body.data;
    expect(shop.stockValue).toBe(stockTotals.stockValue);

    const count = (quantity: number) =>
      owner('POST', '/store/1/business-items/1/set-stock', { quantity });
    await count(4.7);
    // The second count lowers the stock from 4.7 to 2.32. The log holds the size of that change
    // without a sign, and toBe accepts exactly 2.38, with no tail from binary fractions.
    await count(2.32);
    const [{ inventoryLogs }] = (
      await owner('GET', '/store/1/inventory')
    ).body.data.productsInventory.filter(
      (row: { businessItemId: number }) => row.businessItemId === 1,
    );
    expect(inventoryLogs.at(-1).quantity).toBe(2.38);

    const path = `/store/1/storage-centers/${warehouse.storageCenterId}`;
    const archive = async () => (await owner('POST', `${path}/archive`)).body.success;
    // The center still holds stock, so it cannot be archived yet.
    expect(await archive()).toBe(false);
    // The large page is meant to bring everything in stock in one answer; an item left on a second
    // page would not be deleted and would keep the center from being archived.
    const { items } = (await owner('GET', `${path}/items?inStock=1&perPage=500`)).body.data;
    for (const { businessItemId } of items)
      await owner('DELETE', `/store/1/business-items/delete/${businessItemId}`);
    expect(await archive()).toBe(true);
  });

  it('books a transfer to another store once, and only what arrived', async () => {
    const owner = await signIn('owner');
    const [bulb, here] = ['LED Bulb 9 W', '/store/2/inventory/transfers'];
    // Both levels are read before anything is sent, the sending store first and the receiving
    // store second.
    const before = [await stockOf(bulb, 2), await stockOf(bulb, 1)];
    const sourceBusinessItemId = (await recorded('items', 2)).find(
      (item: { businessItemName: string }) => item.businessItemName === bulb,
    ).businessItemId;
    const body = {
      toStoreId: 1,
      clientReference: randomUUID(),
      lines: [{ sourceBusinessItemId, quantity: 7 }],
    };
    const sent = (await owner('POST', here, body)).body.data.stockTransfer;
    // The same body carries the same client reference, so the second request answers with the
    // first transfer and takes no more stock: 7 leave the store, not 14.
    expect((await owner('POST', here, body)).body.data.stockTransfer).toEqual(sent);
    expect(await stockOf(bulb, 2)).toBe((before[0] ?? 0) - 7);

    const joseph = await signIn('joseph');
    const path = `/store/1/inventory/transfers/incoming/${sent.stockTransferId}`;
    const [line] = (await joseph('GET', path)).body.data.stockTransfer.lines;
    // Reports 5 of the 7 as received and gives a reason for the rest. The goods go to the item
    // that the service suggests in the receiving store, which has an id of its own.
    const accept = () =>
      joseph('POST', `${path}/accept`, {
        lines: [
          {
            stockTransferItemId: line.stockTransferItemId,
            receivedQuantity: 5,
            destinationBusinessItemId: line.suggestedDestinationBusinessItemId,
            shortReason: 'missing',
          },
        ],
      });
    expect((await accept()).body.success).toBe(true);
    // A second acceptance only says that it was done before. The receiving store is up by 5,
    // neither by the 7 sent nor by 10.
    expect((await accept()).body.message).toBe('This transfer was already received.');
    expect(await stockOf(bulb, 1)).toBe((before[1] ?? 0) + 5);
  });
});
