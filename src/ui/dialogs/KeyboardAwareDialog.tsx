import type { ComponentProps } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Dialog, Portal, ThemeProvider, useTheme } from 'react-native-paper';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardState } from '../../platform/keyboard';
import { unlessHurried } from '../buttons/doubleTap';
import { Shut, useShut } from '../feedback/Shut';
import { useRoomUnderMessages } from '../feedback/useRoomUnderMessages';
import type { Sending } from '../feedback/useSending';
import { type AppTheme, onDialogs } from '../theme';
import { useBackToClose } from './useBackToClose';

/** The room left to a dialog while the keyboard shows; nothing while it is hidden. */
export const roomAboveKeyboard = (
  keyboard: number,
  windowHeight: number,
  insets: Pick<EdgeInsets, 'top' | 'bottom'>,
): { marginBottom: number; maxHeight: number } | null =>
  keyboard > 0
    ? {
        marginBottom: Math.max(0, keyboard - insets.bottom),
        maxHeight: windowHeight - insets.top - keyboard - 24,
      }
    : null;

type KeyboardAwareDialogProps = ComponentProps<typeof Dialog> & {
  /** What the dialog asks of the service: while an answer can be expected, all of it is shut. */
  sending?: Pick<Sending, 'keepsUser'>;
};

/** The kit's dialog, over the whole screen and always clear of the keyboard. */
export function KeyboardAwareDialog({
  style,
  sending,
  dismissable = true,
  ...props
}: KeyboardAwareDialogProps) {
  const keepsUser = sending?.keepsUser ?? false;
  const isShut = useShut(keepsUser);
  const keyboard = useKeyboardState((state) => state.height);
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const theme = useTheme<AppTheme>();
  useRoomUnderMessages(props.visible ? Infinity : 0);
  useBackToClose(props.visible, () => {
    if (dismissable && !keepsUser) props.onDismiss?.();
  });
  return (
    <Portal>
      <ThemeProvider theme={onDialogs(theme)}>
        <Shut when={isShut}>
          <Dialog
            {...props}
            onDismiss={props.onDismiss && unlessHurried(props.onDismiss)}
            dismissable={dismissable && !keepsUser}
            style={[styles.dialog, style, roomAboveKeyboard(keyboard, height, insets)]}
          />
        </Shut>
      </ThemeProvider>
    </Portal>
  );
}

const styles = StyleSheet.create({
  // A tablet would stretch it over the whole width otherwise.
  dialog: { width: '88%', maxWidth: 480, maxHeight: '94%', alignSelf: 'center', borderRadius: 22 },
});
