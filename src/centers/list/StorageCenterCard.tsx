/*
 * Draws one center as a card: a pressable summary with a status line, and below it the buttons for
 * moving stock, opening the center and the menu. Rights decide which buttons exist, while being
 * offline only disables those that change something, so a center can still be opened. The card
 * changes nothing itself; each press hands the center to a callback of the owner.
 */
import { StyleSheet, View } from 'react-native';
import type { StorageCenter } from '../../state/records';
import {
  Icon,
  Muted,
  midnight,
  Pressable,
  SurfaceCard,
  useGlass,
  useToday,
  withOpacity,
} from '../../ui';
import { CenterSummary } from '../CenterSummary';
import { isArchivedCenter, isPrimaryCenter } from '../centerRecords';
import type { StorageCenterRights } from '../centerRights';
import { lastMoveText, lowStockText, NO_MOVES_YET } from '../centerTexts';
import { SmallButton } from './SmallButton';
import { type CenterChanges, StorageCenterMenu } from './StorageCenterMenu';

/**
 * Also carries the edit, archive and restore callbacks, which the card passes on to its menu
 * untouched.
 */
export interface StorageCenterCardProps extends CenterChanges {
  center: StorageCenter;
  rights: StorageCenterRights;
  offline: boolean;
  onOpen: (center: StorageCenter) => void;
  onMove: (center: StorageCenter) => void;
}

export function StorageCenterCard(props: StorageCenterCardProps) {
  // What is left in changes after this is spread into the menu, so a new prop of the card has to
  // be taken out here or it ends up there.
  const { center, rights, offline, onOpen, onMove, ...changes } = props;
  const glass = useGlass();
  const isArchived = isArchivedCenter(center);
  const counted = {
    ...center,
    itemsInStock: center.itemsInStock ?? 0,
    stockValue: center.stockValue ?? 0,
  };
  return (
    <SurfaceCard
      style={[
        styles.card,
        isPrimaryCenter(center) && { borderColor: withOpacity(glass.primarySoftFg, 0.6) },
        isArchived && styles.archived,
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={center.storageCenterName}
        onPress={() => onOpen(center)}
        style={({ pressed }) => [styles.content, pressed && styles.pressed]}
      >
        <CenterSummary center={counted} showValue={rights.seesValue} />
        <CenterStatus center={center} />
      </Pressable>
      <View style={styles.buttons}>
        {rights.move && !isArchived ? (
          <SmallButton
            label="Move stock"
            icon="transfer-right"
            outline
            disabled={offline}
            onPress={() => onMove(center)}
          />
        ) : null}
        <SmallButton label="Open" icon="arrow-right" onPress={() => onOpen(center)} />
        <StorageCenterMenu
          center={center}
          disabled={offline}
          canEdit={rights.update}
          canArchive={rights.archive}
          {...changes}
        />
      </View>
    </SurfaceCard>
  );
}

/**
 * The primary center shows its low stock and the others show their last move. A primary center
 * with nothing low shows no line at all, whereas another center without moves says so. Both hooks
 * are called before the first return, as hooks have to run in the same order on each render.
 */
function CenterStatus({ center }: { center: StorageCenter }) {
  const glass = useGlass();
  const today = useToday();
  if (!isPrimaryCenter(center)) {
    const moved = lastMoveText(center.lastMoveAt, midnight(today));
    return <Muted>{moved ? `Last move: ${moved}` : NO_MOVES_YET}</Muted>;
  }
  const low = lowStockText(center.lowStockCount);
  if (!low) return null;
  return (
    <View style={styles.low}>
      <Icon name="alert-outline" size={16} color={glass.warningSoftFg} />
      <Muted color={glass.warningSoftFg}>{low}</Muted>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0, overflow: 'hidden' },
  archived: { opacity: 0.75 },
  content: { gap: 8, padding: 16, paddingBottom: 10 },
  pressed: { opacity: 0.85 },
  low: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 12,
    paddingBottom: 12,
  },
});
