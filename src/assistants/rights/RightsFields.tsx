/*
 * Puts the role dropdown above the feature checklist and ties both to one rights object. Picking a
 * role sets the suggested ticks through that object, so the checklist below follows without the
 * two components knowing each other.
 */
import { StyleSheet } from 'react-native';
import { Muted, SectionTitle } from '../../ui';
import { AssistantFeatureChecklist } from './AssistantFeatureChecklist';
import { AssistantRoleSelect } from './AssistantRoleSelect';
import type { AssistantRights } from './useAssistantRights';

interface RightsFieldsProps {
  /**
   * The parent holds this, so it has the same role and ticks that are shown.
   */
  rights: AssistantRights;
  heading: string;
  note: string;
}

/** The kind of assistant, and what they may do. */
export const RightsFields = ({ rights, heading, note }: RightsFieldsProps) => (
  <>
    <AssistantRoleSelect roles={rights.roles} value={rights.roleKey} onChange={rights.pickRole} />
    <SectionTitle>{heading}</SectionTitle>
    <Muted style={styles.note}>{note}</Muted>
    <AssistantFeatureChecklist
      features={rights.features}
      selectedFeatureIds={rights.ticks}
      onChange={rights.changeTicks}
    />
  </>
);

const styles = StyleSheet.create({ note: { marginLeft: 4, marginBottom: 12 } });
