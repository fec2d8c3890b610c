/*
 * Lays out one input per credential field and ties it to its value and error through the field's
 * key. It holds no state: edits go up with that key, and the parent hands back the new values.
 */
import type { IntegrationCredentialField } from '../../state/records';
import { Muted, Shut } from '../../ui';
import { CredentialField } from './CredentialField';
import type { CredentialErrors, CredentialValues } from './credentialRules';

interface IntegrationCredentialsFormProps {
  fields: readonly IntegrationCredentialField[];
  values: CredentialValues;
  errors: CredentialErrors;
  onChange: (key: string, value: string) => void;
  /** Shuts all but the lists of options. */
  disabled?: boolean;
}

/** Whatever the service asks for to reach an outside system. */
export function IntegrationCredentialsForm({
  fields,
  values,
  errors,
  onChange,
  disabled = false,
}: IntegrationCredentialsFormProps) {
  if (fields.length === 0) return <Muted>This integration needs no credentials.</Muted>;
  // A key with no value yet is shown as an empty text, so the input stays controlled from its
  // first render.
  return fields.map((field) => (
    <Shut key={field.key} when={disabled && field.type !== 'select'}>
      <CredentialField
        field={field}
        value={values[field.key] ?? ''}
        error={errors[field.key]}
        onChange={(value) => onChange(field.key, value)}
      />
    </Shut>
  ));
}
