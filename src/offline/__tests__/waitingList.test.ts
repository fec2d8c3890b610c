import type { Sale } from '../../state/records';
import { store } from '../../state/store';
import type { OfflineStoreApi } from '../database/sqliteStore';
import { savedCopies } from '../savedCopies';
import { openTestStore } from '../testing/nodeSqlite';
import { queueRow } from '../testing/queueRow';
import { waitingList } from '../waitingList';

let mockPhone: OfflineStoreApi;
let mockIsInUse = false;
jest.mock('../offlineStore', () => ({
  offlineStore: async () => {
    if (mockIsInUse) throw new Error('in use in another tab');
    return mockPhone;
  },
}));

beforeEach(async () => {
  mockPhone = await openTestStore();
  savedCopies.setUser(5);
});

test('mirrors the user’s own rows and only counts the others’ unsent sales', async () => {
  await waitingList.add(queueRow('later', { createdAt: '2026-03-05T15:00:00.000Z' }));
  await waitingList.add(queueRow('first'));
  await waitingList.add(queueRow('other', { userId: 9 }));
  await waitingList.add(queueRow('other-held', { userId: 9, zra: true, status: 'held' }));
  const { rows, otherUsersWaiting } = store.getState().offline;
  expect(rows.map(({ clientSaleId }) => clientSaleId)).toEqual(['first', 'later']);
  expect(otherUsersWaiting).toBe(1);
  expect(await waitingList.countAllUnsent()).toBe(3);
});

test('a sale stands saved even when the mirror cannot follow', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(mockPhone, 'queueAll').mockRejectedValueOnce(new Error('locked'));
  await waitingList.add(queueRow('a'));
  expect(await waitingList.get('a')).toBeDefined();
  expect(log).toHaveBeenCalledWith('Could not refresh the waiting list: locked');
  log.mockRestore();

  jest.spyOn(mockPhone, 'queuePut').mockRejectedValueOnce(new Error('disk full'));
  await expect(waitingList.add(queueRow('b'))).rejects.toThrow('disk full');
});

test('a changed sale keeps its place, so that a list that is being read meets it once', async () => {
  await waitingList.add(queueRow('a'));
  await waitingList.add(queueRow('b'));
  await waitingList.update('a', { status: 'sending' });
  const rows = await waitingList.forUser(5);
  expect(rows.map(({ clientSaleId, status }) => [clientSaleId, status])).toEqual([
    ['a', 'sending'],
    ['b', 'waiting'],
  ]);
});

test('a change never brings back a sale that is removed at the same moment', async () => {
  await waitingList.add(queueRow('a'));
  await Promise.all([
    waitingList.update('a', { status: 'waiting' }),
    waitingList.remove('a'),
    waitingList.update('a', { attempts: 1 }),
  ]);
  expect(await waitingList.allRows()).toEqual([]);
});

test('settles after a restart what was under way', async () => {
  await waitingList.add(queueRow('sending', { status: 'sending' }));
  await waitingList.add(queueRow('tax-sending', { status: 'sending', zra: true }));
  await waitingList.add(queueRow('held', { status: 'held', zra: true }));
  await waitingList.add(queueRow('failed', { status: 'failed' }));
  await waitingList.add(queueRow('other', { status: 'sending', userId: 9 }));
  await waitingList.add(queueRow('sent again', { status: 'sending', madeOffline: true }));
  await waitingList.recoverAfterRestart(5);
  expect(await waitingList.untoldSaved(5)).toMatchObject([{ clientSaleId: 'sending' }]);
  await waitingList.savedWasTold('sending');
  expect(await waitingList.untoldSaved(5)).toEqual([]);

  const left = await waitingList.allRows();
  expect(Object.fromEntries(left.map((row) => [row.clientSaleId, row.status]))).toEqual({
    sending: 'waiting',
    'sent again': 'waiting',
    failed: 'failed',
    other: 'sending',
  });
  const settled = await waitingList.get('sending');
  expect(settled).toMatchObject({
    madeOffline: true,
    body: { madeOffline: true, soldAt: settled?.soldAt, clientSaleId: 'sending' },
  });

  const sales = [{ saleClientId: 'HELD' }, { saleClientId: 'x' }, { saleClientId: null }] as Sale[];
  expect(await waitingList.findCancelled(sales)).toEqual([sales[0]]);
  await waitingList.forgetCancelled(sales[0] as Sale);
  expect(await waitingList.findCancelled(sales)).toEqual([]);
  expect(await mockPhone.metaGet('cancelledSaleIds')).toEqual(['tax-sending']);
});

test('what another tab left half-way is settled with the first sale after it was closed', async () => {
  await waitingList.add(queueRow('left', { status: 'sending' }));
  mockIsInUse = true;
  await expect(waitingList.recoverAfterRestart(5)).rejects.toThrow('in use');
  await expect(waitingList.add(queueRow('new', { status: 'sending' }))).rejects.toThrow('in use');
  mockIsInUse = false;
  await Promise.all([
    waitingList.settleOtherTab(),
    waitingList.add(queueRow('new', { status: 'sending' })),
  ]);
  await waitingList.add(queueRow('next', { status: 'sending' }));
  const statuses = (await waitingList.allRows()).map((row) => [row.clientSaleId, row.status]);
  expect(Object.fromEntries(statuses)).toEqual({
    left: 'waiting',
    new: 'sending',
    next: 'sending',
  });
});
