import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Switch, Text } from 'react-native-paper';
import { fonts, SurfaceCard, useGlass } from '../../ui';

interface SettingProps {
  title: string;
  help: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  /** What the setting needs to know while it is on. */
  children?: ReactNode;
}

/** A card that is one switch: a tap anywhere on its row turns it over. */
function SettingSwitch({ title, help, value, onChange, disabled, children }: SettingProps) {
  const glass = useGlass();
  return (
    <SurfaceCard>
      <Pressable
        role="switch"
        aria-checked={value}
        aria-disabled={disabled}
        accessibilityLabel={title}
        accessibilityHint={help}
        disabled={disabled}
        onPress={() => onChange(!value)}
        style={styles.row}
      >
        <View style={styles.texts}>
          <Text style={[styles.title, { color: glass.titleColor }]}>{title}</Text>
          <Text style={[styles.help, { color: glass.mutedFg }]}>{help}</Text>
        </View>
        <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.switch}>
          <Switch value={value} disabled={disabled} />
        </View>
      </Pressable>
      {children}
    </SurfaceCard>
  );
}

type SwitchProps = Pick<SettingProps, 'value' | 'onChange' | 'disabled'>;

export const AllowNegativeStockSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Allow sales when stock runs out"
    help={
      props.value
        ? 'Items can be sold even when their stock is 0.'
        : 'Items that track stock cannot be sold beyond what is in stock.'
    }
  />
);

export const RequireShiftToSellSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Require a shift to sell"
    help="Assistants must open a shift before they can make a sale. This does not apply to you as the owner."
  />
);

export const AssistantCodeSwitch = (props: SwitchProps) => (
  <SettingSwitch
    {...props}
    title="Ask assistants for an email code"
    help="When an assistant opens this store, we email them a code. One code works on their device for 4 hours."
  />
);

export const AutoCloseSwitch = (props: SwitchProps & { children?: ReactNode }) => (
  <SettingSwitch
    {...props}
    title="Close open shifts automatically"
    help="Every shift still open at this time closes, unless it was opened in the last 2 hours. Zambia time."
  />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  title: { fontFamily: fonts.semiBold, fontSize: 15 },
  help: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  switch: { pointerEvents: 'none' },
});
