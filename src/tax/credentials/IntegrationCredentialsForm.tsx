import type { IntegrationCredentialField } from '../../state/records';
import { Muted } from '../../ui';
import { CredentialField } from './CredentialField';
import type { CredentialErrors, CredentialValues } from './credentialRules';

interface IntegrationCredentialsFormProps {
  fields: readonly IntegrationCredentialField[];
  values: CredentialValues;
  errors: CredentialErrors;
  onChange: (key: string, value: string) => void;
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
  return fields.map((field) => (
    <CredentialField
      key={field.key}
      field={field}
      value={values[field.key] ?? ''}
      error={errors[field.key]}
      onChange={(value) => onChange(field.key, value)}
      disabled={disabled}
    />
  ));
}
