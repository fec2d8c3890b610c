/*
 * Lets the user pick a role and shows its description below the dropdown. The choice is held by
 * the parent, which gets the whole role and passes its key back as the value.
 */
import { StyleSheet } from 'react-native';
import type { AssistantRole } from '../../state/records';
import { FieldLabel, Muted, SurfaceCard, ThemedDropdown } from '../../ui';

interface AssistantRoleSelectProps {
  roles: readonly AssistantRole[];
  /**
   * Null while no role is settled; then no description is shown.
   */
  value: string | null;
  /**
   * Gets the role and not just its key, because its default features decide the suggested ticks.
   */
  onChange: (role: AssistantRole) => void;
}

/** The kind of assistant, which suggests what the assistant may do. */
export function AssistantRoleSelect({ roles, value, onChange }: AssistantRoleSelectProps) {
  const description = roles.find(({ key }) => key === value)?.description;
  return (
    <SurfaceCard style={styles.card}>
      <FieldLabel>Kind of assistant</FieldLabel>
      <ThemedDropdown
        data={roles}
        labelField="label"
        valueField="key"
        value={value}
        onChange={onChange}
        placeholder={roles.length > 0 ? 'Pick a role' : 'Loading roles…'}
        accessibilityLabel="Kind of assistant"
      />
      {description ? <Muted>{description}</Muted> : null}
      <Muted style={styles.hint}>
        Picking a role ticks its suggested features below. You can change any of them.
      </Muted>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 }, hint: { fontSize: 12, lineHeight: 17 } });
