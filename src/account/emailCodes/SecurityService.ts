import { bearerHeader } from '../../server/accessTokenStore';
import { BASE_URL_V3 } from '../../server/address';
import { asRecord, passingTrouble } from '../../server/envelope';
import { requestApi, sendThroughAllLayers } from '../../server/requestApi';
import { underSignIn } from '../../server/underSignIn';
import type { RecordId } from '../../state/ids';
import type { Store, User } from '../../state/records';
import type { CodeAnswer } from './codeRules';

const TIMEOUT_MS = 15_000;
/** The service answers these only once the e-mail is on its way. */
const MAIL_TIMEOUT_MS = 30_000;

interface SecurityResult<T = unknown> {
  httpStatus: number;
  /** Null when the answer was empty or not JSON. */
  body: CodeAnswer<T> | null;
}

interface Call {
  method?: 'GET' | 'POST' | 'PUT';
  body?: object;
  signedIn?: boolean;
  timeoutMs?: number;
}

/** Fails when no answer came, or after the user has signed out. */
const send = <T>(path: string, options: Call = {}): Promise<SecurityResult<T>> => {
  const exchange = () => exchangeOnce<T>(path, options);
  return options.signedIn === false ? exchange() : underSignIn(exchange, 'end-once-answered');
};

async function exchangeOnce<T>(
  path: string,
  { method = 'POST', body, signedIn = true, timeoutMs = TIMEOUT_MS }: Call,
): Promise<SecurityResult<T>> {
  const headers = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    ...(signedIn && { Authorization: await bearerHeader() }),
  };
  const options: RequestInit = { method, headers };
  if (body) options.body = JSON.stringify(body);
  const result = await requestApi(
    sendThroughAllLayers,
    `${BASE_URL_V3}/${path}`,
    options,
    timeoutMs,
  );
  if (result.kind === 'no-answer') throw new Error(result.message);
  const said = asRecord(result.body) as CodeAnswer<T> | null;
  // Without the service's own word, "Server Error" is all that there is to read, or a proxy's page.
  const trouble = typeof said?.success === 'boolean' ? null : passingTrouble(result.status);
  return {
    httpStatus: result.status,
    body: trouble ? { success: false, message: trouble } : said,
  };
}

type CodeSent = { sentTo?: unknown; resendAfterSeconds?: unknown };
type TwoStepSetting = { enabled?: unknown };

/** Everything that the service secures with a code sent by e-mail. */
export const SecurityService = {
  verifySignIn: (challengeId: string, code: string) =>
    send<{ accessToken?: string; user?: User }>('auth/two-factor/verify', {
      body: { challengeId, code },
      signedIn: false,
    }),
  resendSignIn: (challengeId: string) =>
    send<CodeSent>('auth/two-factor/resend', {
      body: { challengeId },
      signedIn: false,
      timeoutMs: MAIL_TIMEOUT_MS,
    }),

  getTwoFactor: () => send<TwoStepSetting>('user/two-factor', { method: 'GET' }),
  requestTwoFactorCode: (action: 'enable' | 'disable') =>
    send<CodeSent>('user/two-factor/request-code', {
      body: { action },
      timeoutMs: MAIL_TIMEOUT_MS,
    }),
  enableTwoFactor: (code: string) =>
    send<TwoStepSetting>('user/two-factor/enable', { body: { code } }),
  disableTwoFactor: (code: string) =>
    send<TwoStepSetting>('user/two-factor/disable', { body: { code } }),

  getStoreAccess: (storeId: RecordId) =>
    send<{ required?: unknown; passUntil?: unknown }>(`store/${storeId}/access-code`, {
      method: 'GET',
    }),
  requestStoreCode: (storeId: RecordId) =>
    send<CodeSent>(`store/${storeId}/access-code/request`, { timeoutMs: MAIL_TIMEOUT_MS }),
  verifyStoreCode: (storeId: RecordId, code: string) =>
    send(`store/${storeId}/access-code/verify`, { body: { code } }),
  updateStoreSecurity: (storeId: RecordId, required: boolean) =>
    send<{ store?: Store }>(`store/${storeId}/security`, {
      method: 'PUT',
      body: { storeRequireAssistantCode: required ? 1 : 0 },
    }),
};
