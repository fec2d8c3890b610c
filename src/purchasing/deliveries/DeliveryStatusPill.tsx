import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../../ui';
import { statusLabel, statusTone } from './deliveryStatus';

/** How much of a purchase has come. A purchase without a status shows nothing. */
export function DeliveryStatusPill({ status }: { status: string | null | undefined }) {
  const glass = useGlass();
  const label = statusLabel(status);
  if (!label) return null;
  const tones = {
    warning: { color: glass.warningSoftFg, backgroundColor: glass.warningSoftBg },
    info: { color: glass.primarySoftFg, backgroundColor: glass.primarySoftBg },
    success: { color: glass.successSoftFg, backgroundColor: glass.successSoftBg },
  };
  return <Text style={[styles.pill, tones[statusTone(status)]]}>{label}</Text>;
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    overflow: 'hidden',
    borderRadius: 999,
    paddingHorizontal: 10,
    paddingVertical: 4,
    fontFamily: fonts.bold,
    fontSize: 11,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
});
