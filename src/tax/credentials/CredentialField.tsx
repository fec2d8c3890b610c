/*
 * Draws one credential input, picking a tick box, a list of options or a text box by the field's
 * type. The value stays with the parent: it comes down as text and goes back up through onChange,
 * so a tick travels as "1" or "0" like any other text. The three controls share the helpers for
 * the label and the hint, and the one state held here is whether a password is masked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput, useTheme } from 'react-native-paper';
import type { IntegrationCredentialField } from '../../state/records';
import {
  Field,
  Icon,
  Muted,
  Pressable,
  Strong,
  TextField,
  ThemedDropdown,
  useGlass,
} from '../../ui';
import { isTicked, takesDigits } from './credentialRules';

interface CredentialFieldProps {
  field: IntegrationCredentialField;
  value: string;
  error?: string;
  onChange: (value: string) => void;
}

/**
 * The service's own help wins. Without it, a field that already has a stored value gets a hint,
 * which matters for a secret because its box starts empty even though something is saved. A field
 * with neither gets no help line.
 */
function helpFor({ help, valueSet, secret }: IntegrationCredentialField): string | undefined {
  if (help || !valueSet) return help;
  return secret ? 'Saved — enter it again to reconnect.' : 'Saved on this store.';
}

/**
 * Any type other than a check box or a select falls to the text box, so a type this screen doesn't
 * know can still be filled in.
 */
export function CredentialField(props: CredentialFieldProps) {
  switch (props.field.type) {
    case 'checkbox':
      return <TickField {...props} />;
    case 'select':
      return <ChoiceField {...props} />;
    default:
      return <TypedField {...props} />;
  }
}

const labelOf = ({ label, required }: IntegrationCredentialField) =>
  required ? `${label} *` : label;

/**
 * Reads both "1" and "true" as ticked but writes back just "1" or "0": a value of "true" becomes
 * "0" on the first press. It takes no error, since validation skips check boxes.
 */
function TickField({ field, value, onChange }: CredentialFieldProps) {
  const glass = useGlass();
  const { colors } = useTheme();
  const ticked = isTicked(value);
  return (
    <Pressable
      role="checkbox"
      aria-checked={ticked}
      accessibilityLabel={field.label}
      onPress={() => onChange(ticked ? '0' : '1')}
      style={styles.tick}
    >
      <Icon
        name={ticked ? 'checkbox-marked' : 'checkbox-blank-outline'}
        size={24}
        color={ticked ? colors.primary : glass.mutedFg}
      />
      <View style={styles.texts}>
        <Strong>{field.label}</Strong>
        {field.help ? <Muted style={styles.help}>{field.help}</Muted> : null}
      </View>
    </Pressable>
  );
}

/**
 * Clearing the list sends an empty text, which validation then treats as a field not filled in. An
 * error takes the place of the help, so the two don't show together.
 */
function ChoiceField({ field, value, error, onChange }: CredentialFieldProps) {
  const help = helpFor(field);
  return (
    <Field label={labelOf(field)} error={error}>
      <ThemedDropdown
        data={field.options ?? []}
        labelField="label"
        valueField="value"
        maxHeight={280}
        placeholder={field.placeholder || `Select ${field.label.toLowerCase()}`}
        accessibilityLabel={field.label}
        value={value}
        onChange={(option) => onChange(option.value)}
        onClear={() => onChange('')}
      />
      {help && !error ? <Muted style={styles.help}>{help}</Muted> : null}
    </Field>
  );
}

function TypedField({ field, value, error, onChange }: CredentialFieldProps) {
  const isPassword = field.type === 'password';
  // Masking belongs to this one box and starts on, so revealing one password leaves the others
  // hidden.
  const [hidden, setHidden] = useState(true);
  return (
    <TextField
      label={labelOf(field)}
      labelAbove
      isCode={takesDigits(field)}
      placeholder={field.placeholder}
      value={value}
      onChangeText={onChange}
      error={error}
      help={helpFor(field)}
      autoCapitalize="none"
      autoCorrect={false}
      // A browser would otherwise offer, or fill in, the user's own password for this app.
      autoComplete={isPassword ? 'new-password' : 'off'}
      keyboardType={field.type === 'url' ? 'url' : 'default'}
      secureTextEntry={isPassword && hidden}
      right={
        isPassword ? (
          <TextInput.Icon
            icon={hidden ? 'eye-outline' : 'eye-off-outline'}
            accessibilityLabel={`${hidden ? 'Show' : 'Hide'} ${field.label}`}
            forceTextInputFocus={false}
            onPress={() => setHidden(!hidden)}
          />
        ) : undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  tick: { flexDirection: 'row', gap: 12, minHeight: 44, marginBottom: 10 },
  texts: { flex: 1, gap: 2, paddingTop: 2 },
  help: { fontSize: 12, lineHeight: 17, marginTop: 4 },
});
