import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon } from '../surfaces/Icon';
import { fonts, tintedBorder, useGlass } from '../theme';
import type { PaymentMethod } from './paymentMethods';

interface Props {
  methods: readonly PaymentMethod[];
  value: string;
  onChange: (code: string) => void;
  disabled?: boolean;
}

/** One choice among the ways of paying. */
export function PaymentTiles({ methods, value, onChange, disabled = false }: Props) {
  return (
    <View accessibilityRole="radiogroup" style={styles.tiles}>
      {methods.map((method) => (
        <Tile
          key={method.code}
          method={method}
          chosen={method.code === value}
          disabled={disabled}
          // Four stand two and two.
          basis={methods.length === 4 ? '45%' : '30%'}
          onPress={() => onChange(method.code)}
        />
      ))}
    </View>
  );
}

function Tile({
  method,
  chosen,
  disabled,
  basis,
  onPress,
}: {
  method: PaymentMethod;
  chosen: boolean;
  disabled: boolean;
  basis: `${number}%`;
  onPress: () => void;
}) {
  const glass = useGlass();
  const color = chosen ? glass.primarySoftFg : glass.titleColor;
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      disabled={disabled}
      accessibilityLabel={method.label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        {
          flexBasis: basis,
          backgroundColor: chosen ? glass.primarySoftBg : glass.surface,
          borderColor: chosen ? tintedBorder(color) : glass.surfaceBorder,
        },
        (pressed || disabled) && styles.pressed,
      ]}
    >
      <Icon name={method.icon} size={24} color={color} />
      <Text numberOfLines={2} style={[styles.label, { color }]}>
        {method.label}
      </Text>
      {method.caption ? (
        <Text numberOfLines={1} style={[styles.caption, { color: glass.mutedFg }]}>
          {method.caption}
        </Text>
      ) : null}
      {chosen ? (
        <View style={styles.mark}>
          <Icon name="check-circle" size={16} color={color} />
        </View>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: {
    flexGrow: 1,
    minHeight: 76,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderWidth: 1,
    borderRadius: 14,
    paddingVertical: 8,
    paddingHorizontal: 2,
  },
  label: { fontFamily: fonts.bold, fontSize: 13, textAlign: 'center' },
  caption: { fontSize: 11 },
  mark: { position: 'absolute', top: 6, right: 6 },
  pressed: { opacity: 0.85 },
});
