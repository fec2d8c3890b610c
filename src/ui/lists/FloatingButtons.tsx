import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSyncStatusShown } from '../banners/SyncStatus';
import { FAB_SIZE, GlassFab } from '../buttons/GlassFab';
import { useRoomUnderMessages } from '../feedback/useRoomUnderMessages';
import type { IconName } from '../surfaces/Icon';

export interface FloatingButton {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** Never widens to show its label. */
  iconOnly?: boolean;
  busy?: boolean;
  disabled?: boolean;
}

const BANNER_ROOM = 176;
const GAP = 12;

/** The room a list leaves under its last record, so that neither the buttons nor the sync banner cover it for good. */
export function useRoomUnderList(buttons: number): number {
  const { bottom } = useSafeAreaInsets();
  const roomForBanner = useSyncStatusShown() ? BANNER_ROOM : 0;
  const roomForButtons = buttons === 0 ? 24 : 96 + 64 * (buttons - 1);
  return bottom + Math.max(roomForButtons, roomForBanner);
}

/** Floating buttons at the lower right; the first stands lowest. */
export function FloatingButtons({
  buttons,
  extended,
  bottom,
}: {
  buttons: FloatingButton[];
  extended: boolean;
  /** From the bottom edge, where something else floats below them. */
  bottom?: number;
}) {
  const insets = useSafeAreaInsets();
  const fromBottom = bottom ?? insets.bottom + 16;
  const height = buttons.length * (FAB_SIZE + GAP);
  useRoomUnderMessages(height && fromBottom - insets.bottom + height - GAP);
  return (
    <View style={[styles.stack, { bottom: fromBottom }]}>
      {buttons.map(({ icon, label, onPress, iconOnly, busy, disabled }) => (
        <GlassFab
          key={label}
          icon={busy ? 'progress-clock' : icon}
          label={label}
          extended={extended && !iconOnly}
          disabled={busy || disabled}
          onPress={onPress}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: {
    position: 'absolute',
    right: 16,
    flexDirection: 'column-reverse',
    alignItems: 'flex-end',
    gap: GAP,
    pointerEvents: 'box-none',
  },
});
