import { listOf, text } from '../../state/shapes';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import type { OfflineStoreApi } from '../database/sqliteStore';
import { forgetSavedCopy, savedCopies } from '../savedCopies';
import { openTestStore } from '../testing/nodeSqlite';

let mockPhone: OfflineStoreApi;
jest.mock('../offlineStore', () => ({ offlineStore: async () => mockPhone }));

beforeEach(async () => {
  mockPhone = await openTestStore();
  store.dispatch(setOnline());
  savedCopies.setUser(5);
});

test('what the service answered serves when it fails and while offline', async () => {
  const loader = jest.fn().mockResolvedValueOnce(['A']).mockRejectedValue(new Error('down'));
  expect(await savedCopies.through('stores', listOf(text), loader)).toMatchObject({ value: ['A'] });
  expect(await savedCopies.through('stores', listOf(text), loader)).toMatchObject({ value: ['A'] });
  await expect(savedCopies.through('storeTypes', listOf(text), loader)).rejects.toThrow('down');

  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  expect(await savedCopies.through('stores', listOf(text), loader)).toMatchObject({ value: ['A'] });
  await expect(savedCopies.through('storeTypes', listOf(text), loader)).rejects.toThrow(
    'Nothing saved on this phone for storeTypes',
  );
  expect(loader).toHaveBeenCalledTimes(3);
});

test('a value that cannot be saved is answered all the same', async () => {
  jest.spyOn(mockPhone, 'cachePut').mockImplementation(() => {
    throw new Error('no database');
  });
  expect(await savedCopies.through('stores', listOf(text), async () => ['A'])).toMatchObject({
    value: ['A'],
  });
});

test.each([
  ['another user', 9],
  ['nobody', null],
])('an answer that arrives when %s is signed in is neither saved nor given', async (_, next) => {
  const late = savedCopies.through('stores', listOf(text), async () => {
    savedCopies.setUser(next);
    return ['of user 5'];
  });
  await expect(late).rejects.toThrow('The user changed');
  expect(await mockPhone.cacheKeys('u')).toEqual([]);
});

test('without a user nothing is saved, read or listed', async () => {
  savedCopies.setUser(null);
  await savedCopies.save('stores', ['A']);
  expect(await savedCopies.read('stores')).toBeUndefined();
  expect(await savedCopies.cachedStoreIds()).toEqual([]);
  expect(await mockPhone.cacheKeys('u')).toEqual([]);
});

test('tells the stores that can be opened offline and whether a user can start', async () => {
  for (const name of [
    'store:12:businessItems',
    'store:40:businessItems',
    'store:41:sales',
    'storeTypes',
  ]) {
    await savedCopies.save(name, []);
  }
  expect((await savedCopies.cachedStoreIds()).sort()).toEqual([12, 40]);
  expect(await savedCopies.hasCopyFor(5)).toBe(false);
  await savedCopies.save('storesAssisting', []);
  expect(await savedCopies.hasCopyFor(5)).toBe(true);
});

test('the end of a session deletes only that user’s copies and never fails', async () => {
  await savedCopies.save('stores', ['5']);
  savedCopies.setUser(55);
  await savedCopies.save('stores', ['55']);
  savedCopies.setUser(5);
  await forgetSavedCopy(savedCopies);
  expect(savedCopies.userId()).toBeNull();
  expect(await mockPhone.cacheKeys('u')).toEqual(['u55:stores']);

  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  savedCopies.setUser(55);
  jest.spyOn(mockPhone, 'cacheDeletePrefix').mockRejectedValue(new Error('locked'));
  await forgetSavedCopy(savedCopies);
  expect(log).toHaveBeenCalledWith('Could not delete the saved copy: locked');
  expect(savedCopies.userId()).toBeNull();
  log.mockRestore();
});
