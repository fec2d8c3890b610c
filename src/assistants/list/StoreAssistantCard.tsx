/*
 * Fits an assistant's record into a PersonCard, with the role and the exclusive mark as tags. A
 * missing email leaves the label "Email •" with nothing after it.
 */
import type { StoreAssistant } from '../../state/records';
import { Badge } from '../../ui';
import { shownName } from '../names';
import { ExclusiveTag, PersonCard } from '../PersonCard';

interface StoreAssistantCardProps {
  assistant: StoreAssistant;
  /**
   * Runs on a tap on the card.
   */
  onAction: () => void;
}

export const StoreAssistantCard = ({ assistant, onAction }: StoreAssistantCardProps) => (
  <PersonCard
    avatar={assistant.avatar}
    name={shownName(assistant)}
    detail={`Email • ${assistant.email ?? ''}`}
    tags={
      <>
        <Badge variant="muted" label={assistant.role} />
        <ExclusiveTag flag={assistant.personnelExclusive} />
      </>
    }
    onPress={onAction}
  />
);
