import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { sameExactly } from '../ids';
import { without } from '../recordList';
import type {
  AssistantFeature,
  AssistantInvitation,
  AssistantRole,
  StoreAssistant,
} from '../records/storeAssistant';
import { fieldSetter } from '../reducers';

interface StoreAssistantsState {
  assistants: StoreAssistant[];
  /** The open store's invitations that aren't answered yet. */
  assistantInvitations: AssistantInvitation[];
  /** Invitations addressed to the signed-in user. */
  myStoreAssistantInvitations: AssistantInvitation[];
  roles: AssistantRole[];
  /** What the open store can grant, in the service's words; empty where it doesn't say. */
  features: AssistantFeature[];
}

type AssistantChange = Pick<StoreAssistant, 'storePersonnelId'> & Partial<StoreAssistant>;

const initialState: StoreAssistantsState = {
  assistants: [],
  assistantInvitations: [],
  myStoreAssistantInvitations: [],
  roles: [],
  features: [],
};
const set = fieldSetter<StoreAssistantsState>();

export const storeAssistantsSlice = createSlice({
  name: 'storeAssistants',
  initialState,
  reducers: {
    setAssistants: set('assistants'),
    /** Takes a part of the record as well: what an answer isn't about may be older than what is here. */
    updateAssistant(state, { payload }: PayloadAction<AssistantChange>) {
      const assistant = state.assistants.find(sameAssistant(payload));
      if (assistant) Object.assign(assistant, payload);
    },
    removeStoreAssistant(state, { payload }: PayloadAction<StoreAssistant>) {
      state.assistants = without(state.assistants, sameAssistant(payload));
    },
    setAssistantInvitations: set('assistantInvitations'),
    addAssistantInvitation(state, { payload }: PayloadAction<AssistantInvitation>) {
      // The list may have been read anew before a late answer comes.
      state.assistantInvitations = [
        ...withoutInvitation(state.assistantInvitations, payload),
        payload,
      ];
    },
    removeStoreAssistantInvitation(state, { payload }: PayloadAction<AssistantInvitation>) {
      state.assistantInvitations = withoutInvitation(state.assistantInvitations, payload);
    },
    setMyAssistantInvitations: set('myStoreAssistantInvitations'),
    removeMyStoreAssistantInvitation(state, { payload }: PayloadAction<AssistantInvitation>) {
      state.myStoreAssistantInvitations = withoutInvitation(
        state.myStoreAssistantInvitations,
        payload,
      );
    },
    assistantRolesAnswered(
      state,
      { payload }: PayloadAction<{ roles: AssistantRole[]; features?: AssistantFeature[] }>,
    ) {
      state.roles = payload.roles;
      state.features = Array.isArray(payload.features) ? payload.features : [];
    },
    /** What belongs to one store; the user's own invitations stay. */
    resetStoreScopedAssistants(state) {
      state.assistants = initialState.assistants;
      state.assistantInvitations = initialState.assistantInvitations;
      state.roles = initialState.roles;
      state.features = initialState.features;
    },
    resetStoreAssistantsSlice: () => initialState,
  },
});

function sameAssistant(wanted: AssistantChange) {
  return (assistant: StoreAssistant) =>
    sameExactly(assistant.storePersonnelId, wanted.storePersonnelId);
}

function withoutInvitation(invitations: AssistantInvitation[], removed: AssistantInvitation) {
  return without(invitations, (invitation) =>
    sameExactly(invitation.storePersonnelRequestId, removed.storePersonnelRequestId),
  );
}

export const {
  setAssistants,
  updateAssistant,
  removeStoreAssistant,
  setAssistantInvitations,
  addAssistantInvitation,
  removeStoreAssistantInvitation,
  setMyAssistantInvitations,
  removeMyStoreAssistantInvitation,
  assistantRolesAnswered,
  resetStoreScopedAssistants,
  resetStoreAssistantsSlice,
} = storeAssistantsSlice.actions;
