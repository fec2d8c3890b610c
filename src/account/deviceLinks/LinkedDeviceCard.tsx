/*
 * Draws one linked device with its icon, name, kind and the times it was linked and last active.
 * The phone in the user's hand stands out by colour and badge and has no button to unlink it;
 * other devices report a press to the parent. The card keeps no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import {
  Badge,
  Button,
  fonts,
  Icon,
  type IconName,
  IconTile,
  SurfaceCard,
  useGlass,
} from '../../ui';
import { DateUtil } from '../../ui/text/dates';
import type { LinkedDevice } from './DeviceLinkingService';
import { deviceIcon, deviceKindText } from './deviceRules';

/**
 * onUnlink only tells of the press. Asking the user to confirm and sending the request are up to
 * the parent.
 */
type Props = { device: LinkedDevice; onUnlink: () => void };

/**
 * For another device the style is false, which React Native ignores, so the card keeps its usual
 * look.
 */
export function LinkedDeviceCard({ device, onUnlink }: Props) {
  const glass = useGlass();
  const { colors } = useTheme();
  return (
    <SurfaceCard
      style={
        device.isCurrent && { borderColor: colors.primary, backgroundColor: glass.primarySoftBg }
      }
    >
      <View style={styles.head}>
        <IconTile icon={deviceIcon(device)} size={44} />
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <Text style={[styles.name, { color: glass.titleColor }]}>{device.deviceName}</Text>
            {device.isCurrent ? <Badge label="THIS DEVICE" /> : null}
          </View>
          <Text style={[styles.small, { color: glass.mutedFg }]}>{deviceKindText(device)}</Text>
        </View>
      </View>
      <View style={[styles.foot, { borderTopColor: glass.divider }]}>
        <View style={styles.texts}>
          <TimeLine icon="link-variant" text={`Linked ${DateUtil.toRelative(device.linkedAt)}`} />
          <TimeLine
            icon="clock-outline"
            text={`Active ${DateUtil.toRelative(device.lastActiveAt)}`}
          />
        </View>
        {device.isCurrent ? null : (
          <Button
            compact
            icon="link-off"
            textColor={glass.dangerSoftFg}
            accessibilityLabel={`Unlink ${device.deviceName}`}
            onPress={onUnlink}
          >
            Unlink
          </Button>
        )}
      </View>
    </SurfaceCard>
  );
}

/**
 * One small line with an icon before its text, used for both times so that they look alike.
 */
function TimeLine({ icon, text }: { icon: IconName; text: string }) {
  const glass = useGlass();
  return (
    <View style={styles.timeLine}>
      <Icon name={icon} size={15} color={glass.mutedFg} />
      <Text style={[styles.small, { color: glass.mutedFg }]}>{text}</Text>
    </View>
  );
}

/**
 * The texts style serves the head and the foot: flex 1 takes the room left by the icon or the
 * button. The name line wraps, so a long name moves the badge down.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { fontFamily: fonts.semiBold, fontSize: 15 },
  small: { fontFamily: fonts.medium, fontSize: 12 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    marginTop: 12,
    paddingTop: 12,
  },
  timeLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
