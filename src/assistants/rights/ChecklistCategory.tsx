/*
 * Shows one category as a header with its own tick box and, once opened, a row for each feature.
 * The ticks belong to the parent: every tap works out a complete new selection with the functions
 * from roleRules and passes it up. Only whether the category is open is kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AssistantFeature } from '../../state/records';
import {
  Icon,
  IconTile,
  Muted,
  Pressable,
  StaysOpen,
  Strong,
  SurfaceCard,
  useGlass,
  withOpacity,
} from '../../ui';
import { CheckBox } from './CheckBox';
import {
  categoryLabel,
  categoryState,
  tickedOf,
  toggleCategory,
  toggleFeatureId,
} from './roleRules';

interface ChecklistCategoryProps {
  category: string;
  features: readonly AssistantFeature[];
  /** All ticked ids, those of other categories included. */
  selected: readonly string[];
  /**
   * Gets the whole new selection, ids of other categories included, so the parent can replace its
   * list with it.
   */
  onChange: (selected: string[]) => void;
}

/**
 * Turns a tick state into a value for aria-checked, where "mixed" stands for a partly ticked
 * group.
 */
const checked = { unchecked: false, indeterminate: 'mixed', checked: true } as const;

/** One category of features: ticked as a whole, or opened and ticked one by one. */
export function ChecklistCategory({
  category,
  features,
  selected,
  onChange,
}: ChecklistCategoryProps) {
  const glass = useGlass();
  // Each category opens and closes by itself and starts closed; its rows exist only while it is
  // open.
  const [isOpen, setIsOpen] = useState(false);
  const ids = features.map(({ featureId }) => featureId);
  // With "1", "2" and "9" selected and the ids 1, 2 and 3 here, two of three are ticked and the
  // state is indeterminate. A tap on the header's box then adds "3"; the next tap removes all
  // three and leaves "9".
  const state = categoryState(selected, ids);
  const label = categoryLabel(category);
  // The opener and the tick box stand side by side rather than one inside the other, so ticking
  // the category doesn't fold it.
  return (
    <SurfaceCard
      style={[styles.card, isOpen && { borderColor: withOpacity(glass.primarySoftFg, 0.5) }]}
    >
      <View style={styles.header}>
        <StaysOpen>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={label}
            accessibilityState={{ expanded: isOpen }}
            onPress={() => setIsOpen(!isOpen)}
            style={styles.opener}
          >
            <IconTile icon="folder-outline" size={40} radius={12} iconSize={20} />
            <View style={styles.texts}>
              <Strong>{label}</Strong>
              <Muted style={styles.small}>
                {`${tickedOf(selected, ids)} of ${ids.length} ticked`}
              </Muted>
            </View>
            <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={22} color={glass.mutedFg} />
          </Pressable>
        </StaysOpen>
        <Pressable
          role="checkbox"
          aria-checked={checked[state]}
          accessibilityLabel={`All of ${label}`}
          hitSlop={10}
          onPress={() => onChange(toggleCategory(selected, ids))}
        >
          <CheckBox state={state} size={28} />
        </Pressable>
      </View>
      {isOpen
        ? features.map(({ featureId, name, description }) => {
            // The selection holds texts, while an id may be a number: without String, 3 would not
            // be found as "3".
            const isTicked = selected.includes(String(featureId));
            return (
              <Pressable
                key={featureId}
                role="checkbox"
                aria-checked={isTicked}
                accessibilityLabel={description || name}
                onPress={() => onChange(toggleFeatureId(selected, featureId))}
                style={[styles.feature, { borderTopColor: glass.divider }]}
              >
                <CheckBox state={isTicked ? 'checked' : 'unchecked'} size={22} />
                <View style={styles.texts}>
                  <Strong style={styles.title}>{description || name}</Strong>
                  <Muted style={styles.small}>{name}</Muted>
                </View>
              </Pressable>
            );
          })
        : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, marginBottom: 10 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  opener: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  small: { fontSize: 12, lineHeight: 16 },
  feature: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    marginTop: 8,
    paddingTop: 8,
    borderTopWidth: 1,
  },
  title: { fontSize: 14 },
});
