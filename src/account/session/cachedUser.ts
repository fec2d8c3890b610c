import { deletePlainItem, getPlainItem } from '../../platform/plainStore';
import { deleteSecureItem, getSecureItem, setSecureItem } from '../../platform/secureStore';
import type { User } from '../../state/records/user';
import { forgetGoogleTokens } from './googleSignIn';

export const CACHED_USER_KEY = 'cachedUser';
/** Where earlier versions kept the whole user, outside the secure store. */
export const LEGACY_USER_KEY = 'user';
export const VERIFICATION_KEY = 'cachedUserVerificationHash';
/** What the secure store takes for one value, in UTF-8 bytes. */
export const SECURE_VALUE_LIMIT = 2048;

const SHORTENED_TEXT_LENGTH = 200;

/** Stands for nobody: its `id` is 0. */
function blankUser(): User {
  const noDate = { date: '', timezone_type: 0, timezone: '' };
  return {
    id: 0,
    firstName: '',
    lastName: '',
    phone: '',
    email: '',
    emailAddress: '',
    emailVerified: '',
    phoneVerified: '',
    phoneVerificationCode: null,
    phoneVerificationCodeExpiry: null,
    acceptedTermsAndConditions: '',
    acceptedTaxCompliance: '',
    avatar: null,
    last_active: noDate,
    activeStoreId: null,
    created_at: noDate,
    updated_at: noDate,
    deleted_at: null,
  };
}

/** What the app needs of the user while the service can't be reached. */
export const slimUser = (user: User) => ({
  id: user.id,
  firstName: user.firstName,
  lastName: user.lastName,
  email: user.email,
  emailAddress: user.emailAddress,
  avatar: user.avatar,
  activeStoreId: user.activeStoreId,
});

const fits = (text: string) => new TextEncoder().encode(text).length <= SECURE_VALUE_LIMIT;

const shortened = (value: unknown) =>
  typeof value === 'string' ? value.slice(0, SHORTENED_TEXT_LENGTH) : value;

/** The slim user as JSON, giving up the least needed fields until the secure store takes it. */
export function cachedUserJson(user: User): string {
  const slim = slimUser(user);
  const whole = JSON.stringify(slim);
  if (fits(whole)) return whole;
  const withoutAvatar = JSON.stringify({ ...slim, avatar: undefined });
  if (fits(withoutAvatar)) return withoutAvatar;
  return JSON.stringify({
    id: user.id,
    firstName: shortened(user.firstName),
    lastName: shortened(user.lastName),
    email: shortened(user.email),
  });
}

export interface ItemStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

const secureItems: ItemStore = {
  get: getSecureItem,
  set: setSecureItem,
  remove: deleteSecureItem,
};

const plainItems: ItemStore = {
  get: getPlainItem,
  set: () => Promise.reject(new Error('A user is never written to the plain store.')),
  remove: deletePlainItem,
};

const ignoreFailure = () => {};

/** The cached user's JSON, moving an earlier version's copy into the secure store on the way. */
export async function readCachedUserJson(
  secureStore: ItemStore,
  plainStore: ItemStore,
): Promise<string | null> {
  const [secure, legacy] = await Promise.all([
    secureStore.get(CACHED_USER_KEY),
    plainStore.get(LEGACY_USER_KEY).catch(() => null),
  ]);
  const removeLegacy = () => plainStore.remove(LEGACY_USER_KEY).catch(ignoreFailure);
  if (secure) {
    if (legacy !== null) await removeLegacy();
    return secure;
  }
  if (legacy === null) return null;

  let slim: string;
  try {
    slim = cachedUserJson(JSON.parse(legacy));
  } catch {
    await removeLegacy();
    return null;
  }
  try {
    await secureStore.set(CACHED_USER_KEY, slim);
  } catch {
    // The old copy stays, so that the next read tries the move again.
    return slim;
  }
  await removeLegacy();
  return slim;
}

/** The user of the last sign-in, or the blank user. Never fails. */
export async function getCachedLoggedInUser(): Promise<User> {
  try {
    const json = await readCachedUserJson(secureItems, plainItems);
    return json ? { ...blankUser(), ...JSON.parse(json) } : blankUser();
  } catch {
    return blankUser();
  }
}

/** False when the secure store refused. Never fails. */
export async function cacheLoggedInUser(user: User, token: string): Promise<boolean> {
  try {
    await setSecureItem(CACHED_USER_KEY, cachedUserJson(user));
    await setSecureItem(VERIFICATION_KEY, JSON.stringify({ userId: user.id, hash: token }));
  } catch {
    return false;
  }
  await deletePlainItem(LEGACY_USER_KEY).catch(ignoreFailure);
  return true;
}

/** True when every trace is gone. Each removal is tried, whatever comes of the others. */
export async function removeCachedLoggedInUser(): Promise<boolean> {
  forgetGoogleTokens();
  const removals = await Promise.allSettled([
    deleteSecureItem(CACHED_USER_KEY),
    deletePlainItem(LEGACY_USER_KEY),
    setSecureItem(VERIFICATION_KEY, ''),
  ]);
  return removals.every(({ status }) => status === 'fulfilled');
}
