import type { RecordId } from '../ids';

/** One value that a link to an outside system takes. */
export interface IntegrationCredentialField {
  key: string;
  label: string;
  /** "checkbox", "select", "password" or "url"; anything else is plain text. */
  type: string;
  required?: boolean;
  rules?: string[];
  options?: { label: string; value: string }[];
  placeholder?: string;
  help?: string;
  default?: string | number | boolean;
  /** The saved value, unless the field is secret. */
  value?: string | null;
  valueSet?: boolean;
  secret?: boolean;
}

/** An outside system that a store can be linked to. */
export interface Integration {
  key: string;
  name: string;
  /** Null: never linked. "active": linked and sending. */
  status: string | null;
  requiresApproval?: boolean;
  accountingPackage?: boolean;
  fields?: IntegrationCredentialField[];
  /** What the integration reacts to ("sale.created"). */
  events?: string[];
}

/** Something that could not be passed on to an integration. */
export interface IntegrationFailure {
  integrationDispatchFailureId: RecordId;
  action: string;
  /** "succeeded", "abandoned", "retrying", or queued for any other text. */
  status: string;
  error?: string | null;
  attempts: number;
  lastAttemptAt?: string | null;
  nextRetryAt?: string | null;
}

export interface IntegrationFailuresPage {
  failures: IntegrationFailure[];
  /** How many there are in all. */
  total: number;
}
