/*
 * Draws the registration dropdown and a switch for each levy from the value it is given. It keeps
 * no state of its own: a change goes out through onChange as a whole new form object, and shows
 * once the caller passes that back.
 */
import { View } from 'react-native';
import type { TaxProfileForm } from '../../server/services/payloads';
import { Field, Muted, SwitchRow, ThemedDropdown } from '../../ui';
import { LEVIES, TAX_REGISTRATION_OPTIONS } from './taxProfileRules';

interface TaxProfileFieldsProps {
  value: TaxProfileForm;
  onChange: (value: TaxProfileForm) => void;
  error?: string | null;
}

/** What a business is registered for with the tax authority. */
export function TaxProfileFields({ value, onChange, error }: TaxProfileFieldsProps) {
  // A handler copies the value of its render and replaces one field, so switching excise on gives
  // the same form with excise true. While there is an error, the hint about turnover tax is left
  // out.
  return (
    <>
      <Field label="Tax registration *" error={error}>
        <ThemedDropdown
          data={TAX_REGISTRATION_OPTIONS}
          labelField="label"
          valueField="value"
          maxHeight={200}
          placeholder="Select what your TPIN is registered for"
          accessibilityLabel="Tax registration"
          value={value.registration}
          onChange={(option) => onChange({ ...value, registration: option.value })}
        />
        {error ? null : (
          <Muted style={{ fontSize: 12, marginTop: 4 }}>
            Turnover tax stores cannot charge VAT, so their items use the TOT tax type only.
          </Muted>
        )}
      </Field>
      <View style={{ gap: 12 }}>
        {LEVIES.map(({ field, label, help }) => (
          <SwitchRow
            key={field}
            title={`Registered for ${label}`}
            subtitle={help}
            value={value[field]}
            onValueChange={(on) => onChange({ ...value, [field]: on })}
          />
        ))}
      </View>
    </>
  );
}
