import type { RecordId } from '../../state/ids';
import { listOf, recordOf, records, text } from '../../state/shapes';
import {
  replaceIntegrationFailure,
  setIntegrationFailures,
  setIntegrationFailuresAvailable,
  setIntegrations,
} from '../../state/slices/integrationsSlice';
import { IntegrationsService } from '../services/IntegrationsService';
import { dispatchForStore } from './openStore';
import { successDataOrNothing, warns } from './runLoad';

const isListOfIntegrations = listOf(recordOf({ fields: records, events: listOf(text) }));

async function loadIntegrations(storeId: RecordId) {
  const answer = await IntegrationsService.getIntegrations(storeId);
  const integrations = successDataOrNothing(answer)?.integrations;
  if (integrations && isListOfIntegrations(integrations))
    dispatchForStore(storeId, setIntegrations(integrations));
  return answer;
}

async function loadIntegrationFailures(storeId: RecordId, key: string, page = 1): Promise<void> {
  try {
    const data = successDataOrNothing(await IntegrationsService.getFailures(storeId, key, page));
    const hasFailures = records(data?.failures);
    dispatchForStore(storeId, setIntegrationFailuresAvailable(hasFailures));
    if (data && hasFailures) dispatchForStore(storeId, setIntegrationFailures({ key, page: data }));
  } catch (error) {
    warns('Failed to load integration failures (non-blocking)')(error);
    dispatchForStore(storeId, setIntegrationFailuresAvailable(false));
  }
}

async function retryIntegrationFailure(storeId: RecordId, key: string, failureId: RecordId) {
  const answer = await IntegrationsService.retryFailure(storeId, key, failureId);
  const failure = successDataOrNothing(answer)?.failure;
  if (failure) dispatchForStore(storeId, replaceIntegrationFailure({ key, failure }));
  return answer;
}

export const integrationLoads = {
  loadIntegrations,
  loadIntegrationFailures,
  retryIntegrationFailure,
  testIntegration: IntegrationsService.test,
  linkIntegration: IntegrationsService.link,
  unlinkIntegration: IntegrationsService.unlink,
};
