import { logWarning } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import { listOf, recordOf, records, text } from '../../state/shapes';
import {
  replaceIntegrationFailure,
  setIntegrationFailures,
  setIntegrationFailuresAvailable,
  setIntegrations,
} from '../../state/slices/integrationsSlice';
import { isServiceAnswer } from '../envelope';
import { IntegrationsService } from '../services/IntegrationsService';
import { changesMeanwhile } from './changesMeanwhile';
import { askingFor } from './keeper';
import { dispatchForStore } from './openStore';
import { successDataOrNothing } from './runLoad';

const isListOfIntegrations = listOf(recordOf({ fields: records, events: listOf(text) }));

const failuresAwaited = changesMeanwhile([replaceIntegrationFailure]);

async function loadIntegrations(storeId: RecordId) {
  const question = askingFor(loadIntegrations, storeId);
  try {
    const answer = await IntegrationsService.getIntegrations(storeId);
    const counts = isServiceAnswer(answer) && question.answered();
    const integrations = answer.success === true && answer.data?.integrations;
    if (counts && integrations && isListOfIntegrations(integrations))
      dispatchForStore(storeId, setIntegrations(integrations));
    return answer;
  } finally {
    question.end();
  }
}

async function loadIntegrationFailures(storeId: RecordId, key: string, page = 1): Promise<void> {
  const question = askingFor(loadIntegrationFailures, storeId, key, page);
  const awaited = failuresAwaited(question, storeId);
  try {
    const data = successDataOrNothing(await IntegrationsService.getFailures(storeId, key, page));
    if (!question.answered()) return;
    const hasFailures = records(data?.failures);
    dispatchForStore(storeId, setIntegrationFailuresAvailable(hasFailures));
    if (data && hasFailures) awaited.show(setIntegrationFailures({ key, page: data }));
  } catch (error) {
    logWarning('Failed to load integration failures (non-blocking)', error);
    if (!question.isOvertaken()) dispatchForStore(storeId, setIntegrationFailuresAvailable(false));
  } finally {
    awaited.end();
    question.end();
  }
}

async function retryIntegrationFailure(storeId: RecordId, key: string, failureId: RecordId) {
  const answer = await IntegrationsService.retryFailure(storeId, key, failureId);
  const failure = answer.data?.failure;
  if (answer.success && failure)
    dispatchForStore(storeId, replaceIntegrationFailure({ key, failure }));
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
