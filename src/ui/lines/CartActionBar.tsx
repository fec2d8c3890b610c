import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { BottomBar } from '../surfaces/BottomBar';
import { Icon, type IconName } from '../surfaces/Icon';
import { Caps } from '../text/Texts';
import { useTextRoom } from '../text/useTextRoom';
import { fonts, type Glass, tintedBorder, useGlass } from '../theme';

export interface CartAction {
  icon: IconName;
  label: string;
  onPress: () => void;
  primary?: boolean;
}

interface CartActionBarProps {
  itemCount: number;
  total: string;
  actions: CartAction[];
}

export function CartActionBar({ itemCount, total, actions }: CartActionBarProps) {
  const glass = useGlass();
  return (
    <BottomBar>
      <View style={styles.sums}>
        <Caps>Items • {itemCount}</Caps>
        <Text style={[styles.total, { color: glass.titleColor }]}>{total}</Text>
      </View>
      <View style={styles.actions}>
        {actions.map((action) => (
          <ActionButton key={action.label} action={action} glass={glass} />
        ))}
      </View>
    </BottomBar>
  );
}

function ActionButton({ action, glass }: { action: CartAction; glass: Glass }) {
  const { icon, label, onPress, primary } = action;
  const tight = useTextRoom() < 270;
  const color = primary ? glass.primarySoftFg : glass.titleColor;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.action,
        {
          backgroundColor: primary ? glass.primarySoftBg : glass.surface,
          borderColor: primary ? tintedBorder(color) : glass.surfaceBorder,
        },
        pressed && styles.pressed,
      ]}
    >
      {tight ? null : <Icon name={icon} size={20} color={color} />}
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.label, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sums: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  total: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 20, textAlign: 'right' },
  actions: { flexDirection: 'row', gap: 8 },
  action: {
    flex: 1,
    minWidth: 0,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 14,
  },
  label: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14 },
  pressed: { opacity: 0.85 },
});
