import { type ApiResult, asRecord, isAnswered, tellsNothing } from '../../server/envelope';

type BootDecision = 'online' | 'offline' | 'needs-internet' | 'signed-out' | 'failed';

/** How the app can start after its first question to the service. */
export function bootDecision(result: ApiResult, hasSavedStores: boolean): BootDecision {
  if (tellsNothing(result)) return hasSavedStores ? 'offline' : 'needs-internet';
  if (isAnswered(result, 401, 402)) return 'signed-out';
  const body = result.kind === 'answer' ? asRecord(result.body) : null;
  return isAnswered(result, 200, 300) && asRecord(body?.data)?.user ? 'online' : 'failed';
}
