/*
 * Draws one of three tick states in a square of the given size. It has no press handler and no
 * role for screen readers, so the surrounding element must supply both.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, useGlass } from '../../ui';
import type { TickState } from './roleRules';

/** Shows a tick, a part of one or none; whatever it stands in takes the taps. */
export function CheckBox({ state, size }: { state: TickState; size: number }) {
  const glass = useGlass();
  // Size 28 gives a corner radius of 8 and an icon of 20; size 22 gives 6 and 14.
  return (
    <View
      style={[
        styles.box,
        { width: size, height: size, borderRadius: size > 24 ? 8 : 6 },
        state === 'unchecked'
          ? { borderColor: glass.mutedFg }
          : { borderColor: glass.primarySoftFg, backgroundColor: glass.primarySoftBg },
      ]}
    >
      {state === 'unchecked' ? null : (
        <Icon
          name={state === 'checked' ? 'check' : 'minus'}
          size={size - 8}
          color={glass.primarySoftFg}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1.5, alignItems: 'center', justifyContent: 'center' },
});
