import { StyleSheet, View } from 'react-native';
import type { TransferDestination } from '../../server/services/payloads';
import { Badge, Icon, Muted, Pressable, Strong, tintedBorder, useGlass } from '../../ui';

interface DestinationCardProps {
  destination: TransferDestination;
  chosen: boolean;
  onPress: () => void;
}

export function DestinationCard({ destination, chosen, onPress }: DestinationCardProps) {
  const glass = useGlass();
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        chosen
          ? { backgroundColor: glass.primarySoftBg, borderColor: tintedBorder(glass.primarySoftFg) }
          : { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      <Icon
        name={chosen ? 'radiobox-marked' : 'radiobox-blank'}
        size={22}
        color={chosen ? glass.primarySoftFg : glass.mutedFg}
      />
      <View style={styles.texts}>
        <Strong>{destination.storeName}</Strong>
        {destination.storeAddress ? (
          <Muted numberOfLines={2}>{destination.storeAddress}</Muted>
        ) : null}
      </View>
      {destination.zraActive ? <Badge label="ZRA" variant="success" /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    borderWidth: 1,
    borderRadius: 16,
    paddingHorizontal: 14,
    paddingVertical: 12,
    marginBottom: 10,
  },
  texts: { flex: 1, minWidth: 0 },
  pressed: { opacity: 0.85 },
});
