import type { RecordId } from '../ids';
import type { Flag } from './values';

/** Something an assistant may be allowed to do ("sale.create"). */
export interface AssistantFeature {
  featureId: RecordId;
  name: string;
  description?: string;
}

export interface AssistantRole {
  key: string;
  label: string;
  description?: string;
  /** Names of the features suggested for the role. */
  defaultFeatures: string[];
}

/** A user who works in somebody else's store. */
export interface StoreAssistant {
  /** The place in the store; `personnelId` is the user. */
  storePersonnelId: RecordId;
  personnelId: RecordId;
  firstName?: string;
  lastName?: string;
  email?: string;
  avatar?: string | null;
  displayName?: string | null;
  /** The name the owner gave the assistant. */
  personnelName?: string | null;
  role: string;
  roleKey?: string;
  personnelExclusive?: Flag;
  assignedFeatures?: Partial<AssistantFeature>[];
}

/** An invitation to work in a store that isn't answered yet. */
export interface AssistantInvitation {
  storePersonnelRequestId: RecordId;
  personnelId: RecordId;
  firstName?: string;
  lastName?: string;
  email?: string;
  avatar?: string | null;
  displayName?: string | null;
  prospectiveRole: string;
  prospectiveExclusive?: Flag;
  storeName?: string;
}
