import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type RecordId, sameAsTexts } from '../ids';
import type {
  Integration,
  IntegrationFailure,
  IntegrationFailuresPage,
} from '../records/integration';
import { fieldSetter } from '../reducers';

interface IntegrationsState {
  integrations: Integration[];
  /** The service's catalogue of events, as it sends it. */
  events: Record<string, unknown>;
  /** The last page of failures read, under the integration's key. */
  failures: Record<string, IntegrationFailuresPage>;
  /** False after a page of failures could not be read. */
  failuresAvailable: boolean;
  /** The store whose list has been asked for, so that it is asked for once. */
  listRequestedFor: RecordId | null;
}

const initialState: IntegrationsState = {
  integrations: [],
  events: {},
  failures: {},
  failuresAvailable: true,
  listRequestedFor: null,
};
const set = fieldSetter<IntegrationsState>();

export const integrationsSlice = createSlice({
  name: 'integrations',
  initialState,
  reducers: {
    setIntegrations: set('integrations'),
    setIntegrationEvents: set('events'),
    setIntegrationFailures(
      state,
      { payload }: PayloadAction<{ key: string; page: IntegrationFailuresPage }>,
    ) {
      state.failures[payload.key] = payload.page;
    },
    setIntegrationFailuresAvailable: set('failuresAvailable'),
    setIntegrationsListRequestedFor(state, { payload }: PayloadAction<RecordId>) {
      state.listRequestedFor = payload;
    },
    replaceIntegrationFailure(
      state,
      { payload }: PayloadAction<{ key: string; failure: IntegrationFailure }>,
    ) {
      const page = state.failures[payload.key];
      if (!page) return;
      const { integrationDispatchFailureId: id } = payload.failure;
      page.failures = page.failures.map((failure) =>
        sameAsTexts(failure.integrationDispatchFailureId, id) ? payload.failure : failure,
      );
    },
    resetIntegrationsSlice: () => initialState,
  },
});

export const {
  setIntegrations,
  setIntegrationEvents,
  setIntegrationFailures,
  setIntegrationFailuresAvailable,
  setIntegrationsListRequestedFor,
  replaceIntegrationFailure,
  resetIntegrationsSlice,
} = integrationsSlice.actions;
