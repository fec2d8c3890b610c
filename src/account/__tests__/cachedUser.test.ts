/*
 * Checks how a user is cut down to a small JSON text, and how that text is read when it may still
 * lie in an older place. One helper pads a user to an exact byte size, another keeps a store in
 * memory that can refuse writes. The reading test looks at both the text returned and what the
 * stores hold afterwards.
 */
import type { User } from '../../state/records/user';
import {
  CACHED_USER_KEY,
  cachedUserJson,
  type ItemStore,
  LEGACY_USER_KEY,
  readCachedUserJson,
  SECURE_VALUE_LIMIT,
} from '../session/cachedUser';

/**
 * Sizes here are UTF-8 bytes, not characters: 'é' counts as two, 'x' as one.
 */
const bytes = (text: string) => Buffer.byteLength(text, 'utf8');

/** A user whose slim JSON is exactly `size` bytes, padded with two-byte letters in the avatar. */
function userOfSize(size: number): User {
  const user: User = { id: 5, firstName: 'Zoë', avatar: '' };
  const missing = size - bytes(cachedUserJson(user));
  // With 7 bytes missing, three 'é' give 6 and one 'x' the last, so an odd gap is met exactly too.
  user.avatar = 'é'.repeat(Math.floor(missing / 2)) + 'x'.repeat(missing % 2);
  return user;
}

function memoryStore(items: Record<string, string>, refuseWrites = false) {
  const held = new Map(Object.entries(items));
  const store: ItemStore = {
    get: async (key) => held.get(key) ?? null,
    set: async (key, value) => {
      // Thrown before the entry is set, so a refused write leaves the store as it was.
      if (refuseWrites) throw new Error('refused');
      held.set(key, value);
    },
    remove: async (key) => void held.delete(key),
  };
  return { store, held };
}

test('the cached user gives up its avatar, then its lesser fields, to fit the secure store', () => {
  expect(JSON.parse(cachedUserJson(userOfSize(SECURE_VALUE_LIMIT)))).toHaveProperty('avatar');
  expect(JSON.parse(cachedUserJson(userOfSize(SECURE_VALUE_LIMIT + 1)))).toEqual({
    id: 5,
    firstName: 'Zoë',
  });
  const long = { id: 5, firstName: 'a'.repeat(3000), email: 'e', emailAddress: 'e' };
  expect(JSON.parse(cachedUserJson(long))).toEqual({
    id: 5,
    firstName: 'a'.repeat(200),
    email: 'e',
  });
});

test('an earlier version’s copy moves into the secure store, and stays while that refuses it', async () => {
  const legacy = { [LEGACY_USER_KEY]: JSON.stringify({ id: 7, phone: '1', firstName: 'Ada' }) };
  const slim = '{"id":7,"firstName":"Ada"}';

  const taking = memoryStore({});
  const plain = memoryStore(legacy);
  expect(await readCachedUserJson(taking.store, plain.store)).toBe(slim);
  expect(taking.held.get(CACHED_USER_KEY)).toBe(slim);
  expect(plain.held.size).toBe(0);

  const refused = memoryStore(legacy);
  expect(await readCachedUserJson(memoryStore({}, true).store, refused.store)).toBe(slim);
  expect(refused.held.size).toBe(1);

  const broken = memoryStore({ [LEGACY_USER_KEY]: 'not JSON' });
  // The first store still holds the slim copy from the step above, so the answer comes from there
  // while the unreadable text is deleted.
  expect(await readCachedUserJson(taking.store, broken.store)).toBe(slim);
  expect(broken.held.size).toBe(0);
});
