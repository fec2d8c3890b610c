import type { SignedIn } from './AuthenticationService';
import { accountRequest } from './accountRequest';

const send = <T>(step: string, body: object) =>
  accountRequest<T>('POST', `/auth/reset-password/${step}`, { body });

export const AccountRecoveryService = {
  requestResetCode: (email: string | null) => send('request-code', { email }),
  verifyResetCode: (resetCode: string, email: string | null) =>
    send('verify-code', { email, resetCode }),
  resetPassword: (password: string, email: string | null, resetCode: string | null) =>
    send<SignedIn>('change-password', { email, resetCode, password }),
};
