import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from 'react-native-paper';
import { useKeyboardState } from '../../platform/keyboard';
import { Shut } from '../feedback/Shut';
import type { Sending } from '../feedback/useSending';
import { FormScrollView } from '../forms/FormScrollView';
import { GlassHeader, type GlassHeaderProps } from './GlassHeader';
import { GridBackground } from './GridBackground';

type ScreenProps = Partial<GlassHeaderProps> & {
  /** What the screen asks of the service: while an answer can be expected, all but the way back is shut. */
  sending?: Pick<Sending, 'keepsUser'>;
  /** For a list with a search: on a phone, the keyboard would lie over what is found. */
  aboveKeyboard?: boolean;
  children?: ReactNode;
};

/** The ground of a screen: its colour, the faint grid and, with a title, the glass top bar. */
export function Screen({
  children,
  title,
  sending,
  aboveKeyboard = false,
  ...header
}: ScreenProps) {
  const { colors } = useTheme();
  const navigation = useContext(NavigationContext);
  // The lists that lie under the till would be laid out anew each time a cashier types there.
  const paddingBottom = useKeyboardState(({ height }) =>
    aboveKeyboard && navigation?.isFocused() !== false ? height : 0,
  );
  return (
    <View style={[styles.screen, { backgroundColor: colors.background, paddingBottom }]}>
      <GridBackground />
      <Shut when={sending?.keepsUser ?? false}>
        {title === undefined ? null : <GlassHeader title={title} {...header} />}
        {children}
      </Shut>
    </View>
  );
}

/** A screen whose content scrolls clear of the keyboard; on tablets it keeps to a readable width. */
export function FormScreen({ children, ...screen }: ScreenProps) {
  return (
    <Screen {...screen}>
      <FormScrollView contentContainerStyle={styles.form}>{children}</FormScrollView>
    </Screen>
  );
}

/** The readable width that a screen's content keeps to on tablets. */
export const column = {
  width: '100%',
  maxWidth: 640,
  alignSelf: 'center',
  paddingHorizontal: 16,
} as const;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  form: { ...column, paddingTop: 8, paddingBottom: 32 },
});
