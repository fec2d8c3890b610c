import { StyleSheet } from 'react-native';
import { Muted, SectionTitle } from '../../ui';
import { AssistantFeatureChecklist } from './AssistantFeatureChecklist';
import { AssistantRoleSelect } from './AssistantRoleSelect';
import type { AssistantRights } from './useAssistantRights';

interface RightsFieldsProps {
  rights: AssistantRights;
  heading: string;
  note: string;
  disabled: boolean;
}

/** The kind of assistant, and what they may do. */
export const RightsFields = ({ rights, heading, note, disabled }: RightsFieldsProps) => (
  <>
    <AssistantRoleSelect
      roles={rights.roles}
      value={rights.roleKey}
      onChange={rights.pickRole}
      disabled={disabled}
    />
    <SectionTitle>{heading}</SectionTitle>
    <Muted style={styles.note}>{note}</Muted>
    <AssistantFeatureChecklist
      features={rights.features}
      selectedFeatureIds={rights.ticks}
      onChange={rights.changeTicks}
      disabled={disabled}
    />
  </>
);

const styles = StyleSheet.create({ note: { marginLeft: 4, marginBottom: 12 } });
