import type { ComponentProps } from 'react';
// biome-ignore lint/style/noRestrictedImports: this is the one to use
import { Pressable as PlainPressable, StyleSheet } from 'react-native';
import { useShut } from '../feedback/Shut';
import { unlessInVain } from './doubleTap';

/** What can be pressed, unless it or the form around it is shut. */
export function Pressable({
  disabled,
  style,
  onPress,
  ...props
}: ComponentProps<typeof PlainPressable>) {
  const isShut = useShut(disabled);
  const look = isShut && !disabled ? styles.shut : null;
  return (
    <PlainPressable
      {...props}
      disabled={isShut}
      onPress={onPress && unlessInVain(onPress)}
      style={typeof style === 'function' ? (state) => [style(state), look] : [style, look]}
    />
  );
}

const styles = StyleSheet.create({ shut: { opacity: 0.6 } });
