/*
 * Draws one integration as a pressable row: an icon chosen by its key, its name, a status pill
 * and, where it applies, a note that approval is needed. What a press does is up to the parent.
 */
import { StyleSheet, View } from 'react-native';
import type { Integration } from '../../state/records';
import { Icon, IconTile, Muted, PressableCard, Strong, useGlass } from '../../ui';
import { IntegrationStatusPill } from './IntegrationStatusPill';
import { integrationIcon } from './integrationLook';

interface IntegrationListItemProps {
  integration: Integration;
  onPress: () => void;
}

/**
 * The approval note follows requiresApproval alone, not the status, so it stays beside the pill on
 * an integration that is already connected.
 */
export function IntegrationListItem({ integration, onPress }: IntegrationListItemProps) {
  const glass = useGlass();
  return (
    <PressableCard onPress={onPress} style={styles.card}>
      <IconTile icon={integrationIcon(integration.key)} iconSize={22} />
      <View style={styles.texts}>
        <Strong numberOfLines={1}>{integration.name}</Strong>
        <View style={styles.tags}>
          <IntegrationStatusPill status={integration.status} />
          {integration.requiresApproval ? (
            <View style={styles.note}>
              <Icon name="shield-key-outline" size={14} color={glass.mutedFg} />
              <Muted style={styles.noteText}>Needs approval</Muted>
            </View>
          ) : null}
        </View>
      </View>
      <Icon name="chevron-right" size={22} color={glass.mutedFg} />
    </PressableCard>
  );
}

/**
 * The middle column takes the space left between the icon and the chevron, which is why a long
 * name is cut to one line there while the tags may wrap.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    marginBottom: 10,
  },
  texts: { flex: 1, gap: 6 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  note: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  noteText: { fontSize: 12 },
});
