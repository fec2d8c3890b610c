import { getSecureItem } from '../../platform/secureStore';
import { accessTokenStore } from '../../server/accessTokenStore';
import { asRecord } from '../../server/envelope';
import { call, plainWithStatus } from '../../server/services/call';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { User } from '../../state/records';
import { accountRequest, SIGN_IN_LIMIT_MS } from './accountRequest';
import { VERIFICATION_KEY } from './cachedUser';

export interface SignedIn {
  accessToken: string;
  user: User;
}

const post = <T>(path: string, body: object) =>
  accountRequest<T>('POST', path, { body, limitMs: SIGN_IN_LIMIT_MS });

/** The service's account endpoints. A refusal is an answer like any other; its caller reads it. */
export const AuthenticationService = {
  attemptLogin: (email: string, password: string) =>
    post<SignedIn>('/auth/login', { email, password, deviceName: 'UserSmartPhone' }),

  attemptRegister: (
    firstName: string,
    lastName: string,
    email: string,
    password: string,
    phone: string,
  ) =>
    post<{ emailVerificationRequired?: boolean; email?: string }>('/auth/register', {
      firstName,
      lastName,
      email,
      phone,
      password,
    }),

  getUserWithAccessToken: (token: string) =>
    accountRequest<{ user?: User }>('GET', '/auth/me', { token, limitMs: SIGN_IN_LIMIT_MS }),

  resendConfirmationEmail: (email: string) => post('/auth/email/resend', { email }),

  /** Waits only until the request is on its way; whether the service hears of it changes nothing here. */
  async logout(): Promise<void> {
    const token = await accessTokenStore.get();
    if (token) void accountRequest('POST', '/auth/logout', { token }).catch(() => {});
  },

  setActiveStoreOnServer: (userId: RecordId, storeId: RecordId) =>
    call(plainWithStatus, 'POST', '/auth/active-store', { userId, storeId }),

  /** Whether the cached user is this one, signed in with this token. */
  async verifyUserWithAccessToken(user: User, token: string): Promise<boolean> {
    try {
      const record = asRecord(JSON.parse((await getSecureItem(VERIFICATION_KEY)) || 'null'));
      return (
        record !== null && sameAsTexts(record.userId as RecordId, user.id) && record.hash === token
      );
    } catch {
      return false;
    }
  },
};
