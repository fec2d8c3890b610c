import { createStoreCodeGate, DISMISS_QUIET_MS, SENDER_PAUSE_MS } from '../storeCodeGate';
import { storeCodeRefusalPrompts, storeIdOfRefusal } from '../storeCodeRefusal';

let now: number;
let gate: ReturnType<typeof createStoreCodeGate>;
let changes: number;

beforeEach(() => {
  now = 1_000_000;
  changes = 0;
  gate = createStoreCodeGate(() => now);
  gate.subscribe(() => {
    changes += 1;
  });
});

test('a store is asked for once, and again only some time after "Not now"', () => {
  gate.dismiss(7);
  for (const notAStore of [0, 2.5, 'seven', null]) gate.report(notAStore);
  expect(changes).toBe(0);
  gate.report('7');
  gate.report(7);
  expect(changes).toBe(1);
  gate.dismiss(7);
  now += DISMISS_QUIET_MS - 1;
  gate.report(7);
  expect(gate.snapshot()).toEqual({ pending: [7], dismissed: [7] });
  now += 1;
  gate.report(7);
  expect(gate.snapshot()).toEqual({ pending: [7], dismissed: [] });
  gate.resolved(7);
  expect(gate.snapshot()).toEqual({ pending: [], dismissed: [] });
  expect(changes).toBe(4);
});

test('a pause holds one store back until its end, its code, another user or a clock set back', () => {
  gate.pauseSender(7);
  now += SENDER_PAUSE_MS - 1;
  expect([gate.senderMaySend('7'), gate.senderMaySend(8)]).toEqual([false, true]);
  now += 1;
  expect(gate.senderMaySend(7)).toBe(true);
  for (const end of [() => gate.resolved(7), () => gate.clear(), () => (now -= 86_400_000)]) {
    gate.pauseSender(7);
    end();
    expect(gate.senderMaySend(7)).toBe(true);
  }
  expect(changes).toBe(0);
});

test.each([
  [{}, 'https://x/api/v3/store/12/sales?page=2', 12],
  [null, 'https://x/api/v3/stores/7', 7],
  [{ storeId: 0 }, 'https://x/api/v3/store/12abc', null],
  [{ storeId: '5' }, 'https://x/api/v3/store/12/sales', 5],
])('the refused store of %j at %s is %s', (body, address, storeId) => {
  expect(storeIdOfRefusal(body, address)).toBe(storeId);
});

test('the own-open-shift check never prompts', () => {
  const prompts = (tail: string) =>
    storeCodeRefusalPrompts(`https://x/store/1/shifts/mine/open${tail}`);
  expect(['', '?a=1', '/more'].map(prompts)).toEqual([false, false, true]);
});
