import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, tintedBorder, useGlass } from '../theme';

export interface Choice {
  code: string;
  label: string;
  icon: IconName;
  caption?: string;
}

interface Props {
  /** What is chosen, for those who can't see the tiles. */
  label: string;
  choices: readonly Choice[];
  value: string;
  onChange: (code: string) => void;
  perRow: 2 | 3;
  disabled?: boolean;
}

/** One choice among a few, each large enough for a thumb. */
export function ChoiceTiles({ label, choices, value, onChange, perRow, disabled = false }: Props) {
  const glass = useGlass();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.tiles}>
      {choices.map((choice) => {
        const chosen = choice.code === value;
        const color = chosen ? glass.primarySoftFg : glass.titleColor;
        return (
          <Pressable
            key={choice.code}
            role="radio"
            aria-checked={chosen}
            accessibilityLabel={choice.label}
            disabled={disabled}
            onPress={() => onChange(choice.code)}
            style={({ pressed }) => [
              styles.tile,
              {
                flexBasis: perRow === 2 ? '45%' : '30%',
                backgroundColor: chosen ? glass.primarySoftBg : glass.surface,
                borderColor: chosen ? tintedBorder(color) : glass.surfaceBorder,
              },
              (pressed || disabled) && styles.pressed,
            ]}
          >
            <Icon name={choice.icon} size={24} color={color} />
            <Text numberOfLines={2} style={[styles.label, { color }]}>
              {choice.label}
            </Text>
            {choice.caption ? (
              <Text numberOfLines={2} style={[styles.caption, { color: glass.mutedFg }]}>
                {choice.caption}
              </Text>
            ) : null}
            {chosen ? (
              <View style={styles.mark}>
                <Icon name="check-circle" size={16} color={color} />
              </View>
            ) : null}
          </Pressable>
        );
      })}
    </View>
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
  caption: { fontSize: 11, textAlign: 'center' },
  mark: { position: 'absolute', top: 6, right: 6 },
  pressed: { opacity: 0.85 },
});
