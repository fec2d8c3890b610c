/*
 * Lists a store's links to outside systems, tests, makes and undoes them, and pages through their
 * failures to retry them one by one. Each request for a single integration carries its `key` as a
 * path segment. All go out under one guarded contract, of which `test` uses a copy with its own
 * `endsAfterMs`.
 */
import type { RecordId } from '../../state/ids';
import type { Integration, IntegrationFailure, IntegrationFailuresPage } from '../../state/records';
import { type Contract, call, guarded } from './call';
import { query } from './queries';

/**
 * Has to stand above `testing`, which copies its fields while the module loads.
 */
const contract = guarded('This feature is not available on the server yet.');

/** It changes nothing, and its form is shut until it ends. */
const testing: Contract = { ...contract, endsAfterMs: 40_000 };

const integrations = (storeId: RecordId) => `/store/${storeId}/integrations`;

/** A value for each field of an integration's form. */
export type IntegrationCredentials = Record<string, string | boolean>;

/** Links to outside systems. Their credentials are only passed on, never kept. */
export const IntegrationsService = {
  getIntegrations: (storeId: RecordId) =>
    call<{ integrations?: Integration[] }>(contract, 'GET', integrations(storeId)),
  getEvents: (storeId: RecordId) =>
    call<{ events?: Record<string, unknown> }>(contract, 'GET', `${integrations(storeId)}/events`),
  getStatus: (storeId: RecordId, key: string) =>
    call(contract, 'GET', `${integrations(storeId)}/${key}/status`),
  // Takes the same credentials as `link` and sends them as the body itself, without a wrapping
  // key. A passed test leaves nothing behind here, so `link` must be given the credentials again.
  test: (storeId: RecordId, key: string, credentials: IntegrationCredentials) =>
    call(testing, 'POST', `${integrations(storeId)}/${key}/test`, credentials),
  link: (storeId: RecordId, key: string, credentials: IntegrationCredentials) =>
    call(contract, 'POST', `${integrations(storeId)}/${key}/link`, credentials),
  // Sends no body: the store and the key are enough to undo a link.
  unlink: (storeId: RecordId, key: string) =>
    call(contract, 'POST', `${integrations(storeId)}/${key}/unlink`),
  getFailures: (storeId: RecordId, key: string, page = 1, perPage = 20) =>
    call<IntegrationFailuresPage>(
      contract,
      'GET',
      `${integrations(storeId)}/${key}/failures${query({ page, perPage })}`,
    ),
  // Retries a single failure, not the page it was listed on. The answer may come without the
  // `failure`, so a caller can't count on its new state.
  retryFailure: (storeId: RecordId, key: string, failureId: RecordId) =>
    call<{ failure?: IntegrationFailure }>(
      contract,
      'POST',
      `${integrations(storeId)}/${key}/failures/${failureId}/retry`,
    ),
};
