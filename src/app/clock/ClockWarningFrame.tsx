import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { WindowInsetsContext } from '../../ui';
import { ClockWarningBanner } from './ClockWarningBanner';
import { isClockWrong } from './clockOffset';
import { useClockCheck } from './useClockCheck';

/** Warns above all store screens while the phone's clock is wrong. */
export function ClockWarningFrame({
  storeOpen,
  children,
}: {
  storeOpen: boolean;
  children: ReactNode;
}) {
  const offset = useClockCheck(storeOpen);
  const insets = useSafeAreaInsets();
  const warns = storeOpen && isClockWrong(offset);
  return (
    <WindowInsetsContext.Provider value={insets}>
      <View style={styles.frame}>
        {warns && <ClockWarningBanner offsetMs={offset} topInset={insets.top} />}
        {/* The banner covers the status bar, so the screens beneath need not keep clear of it. */}
        <SafeAreaInsetsContext.Provider value={warns ? { ...insets, top: 0 } : insets}>
          <View style={styles.frame}>{children}</View>
        </SafeAreaInsetsContext.Provider>
      </View>
    </WindowInsetsContext.Provider>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
