/*
 * Groups the grantable features by category and shows a block for each, under a count of what is
 * ticked. It holds no ticks itself: each block gets the full selection and hands a full new one to
 * onChange.
 */
import { useMemo } from 'react';
import { counted } from '../../state/counted';
import type { AssistantFeature } from '../../state/records';
import { InfoBanner, Muted, SurfaceCard } from '../../ui';
import { ChecklistCategory } from './ChecklistCategory';
import { groupFeatures } from './roleRules';

interface AssistantFeatureChecklistProps {
  features: readonly AssistantFeature[];
  /**
   * Ids as texts, since the blocks compare them with String(featureId).
   */
  selectedFeatureIds: readonly string[];
  onChange: (featureIds: string[]) => void;
}

/** What an assistant may do, ticked by category or one by one. */
export function AssistantFeatureChecklist({
  features,
  selectedFeatureIds,
  onChange,
}: AssistantFeatureChecklistProps) {
  // Depends on the features alone, so a tick doesn't group them anew.
  const groups = useMemo(() => groupFeatures(features), [features]);
  const count = selectedFeatureIds.length;
  return (
    <>
      <InfoBanner icon="check-circle-outline">{`${counted(count, 'feature')} selected`}</InfoBanner>
      {groups.length === 0 ? (
        <SurfaceCard>
          <Muted>No features available.</Muted>
        </SurfaceCard>
      ) : null}
      {groups.map((group) => (
        <ChecklistCategory
          key={group.category}
          {...group}
          selected={selectedFeatureIds}
          onChange={onChange}
        />
      ))}
    </>
  );
}
