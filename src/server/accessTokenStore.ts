import { logFailure } from '../platform/log';
import { restartWhenAnotherTabChanges } from '../platform/otherTabs';
import { getSecureItem, setSecureItem } from '../platform/secureStore';
import { signInChanged } from './underSignIn';

const TOKEN_KEY = 'accessToken';

/** What the phone hasn't saved yet. Some never can, and their users are signed in until the app ends. */
let unsaved: string | null = null;

/** The bearer token of the signed-in user. The empty text means that nobody is signed in. */
export const accessTokenStore = {
  async save(token: string): Promise<boolean> {
    signInChanged(token !== '');
    unsaved = token;
    try {
      await setSecureItem(TOKEN_KEY, token);
      if (unsaved === token) unsaved = null;
      return true;
    } catch {
      return false;
    }
  },

  /** Fails when the phone can't tell: the user may well be signed in. */
  async read(): Promise<string> {
    return unsaved ?? (await getSecureItem(TOKEN_KEY)) ?? '';
  },

  async get(): Promise<string> {
    try {
      return await accessTokenStore.read();
    } catch (error) {
      logFailure('Could not read the access token', error);
      return '';
    }
  },
};

/** Fails rather than leave the token out: the service would take the user for signed out. */
export const bearerHeader = async (): Promise<string> => `Bearer ${await accessTokenStore.read()}`;

/**
 * A browser's tabs share the token. One that went on after a change of user would send the sales of
 * the old user under the new one's name.
 */
export const installSharedSignIn = (): void => restartWhenAnotherTabChanges(TOKEN_KEY);
