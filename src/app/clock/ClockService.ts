import { BASE_URL_V3 } from '../../server/address';
import { fetchWithoutOfflineFlag } from '../../server/connectivityWrapper';
import type { ApiResult } from '../../server/envelope';
import { requestApi } from '../../server/requestApi';
import { type ClockOffset, readClockOffset } from './clockOffset';

type Send = Parameters<typeof requestApi>[0];

const askServerTime = (send: Send, apiBase: string): Promise<ApiResult> =>
  requestApi(send, `${apiBase}/server-time`, {
    method: 'GET',
    headers: { Accept: 'application/json' },
  });

export const ClockService = {
  /** Whatever comes of it, the app's online flag stays as it is. */
  getClockOffset: (): Promise<ClockOffset> =>
    readClockOffset(() => askServerTime(fetchWithoutOfflineFlag, BASE_URL_V3)),
};
