import {
  CommonActions,
  type NavigationProp,
  type ParamListBase,
  useNavigation,
} from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { systemAlert } from '../platform/alert';
import { canLeaveApp, leaveApp, onHardwareBack } from '../platform/hardwareBack';
import { lostByLeaving, useExitStore } from '../stores/useExitStore';

/**
 * The last word on the back button in an open store: it steps back through the menu's
 * screens, and asks before it leaves. Screens that handle the button themselves come first.
 */
export function useExitPrompt(confirmShiftClosed: () => Promise<boolean>): void {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { exitStore } = useExitStore();
  const latestConfirm = useRef(confirmShiftClosed);
  latestConfirm.current = confirmShiftClosed;

  // Before the effects of the menu's first screen: the phone asks the newest handler first.
  useLayoutEffect(() => {
    async function askWhereTo() {
      const choice = await systemAlert({
        title: 'Hold on!',
        message: `Would you like to exit the Store${canLeaveApp ? ' or the App' : ''}?${lostByLeaving()}`,
        choices: [
          { key: 'cancel', label: 'Cancel' },
          ...(canLeaveApp ? [{ key: 'app', label: 'Exit App' }] : []),
          { key: 'store', label: 'Exit Store' },
        ],
      });
      if (choice === 'store') exitStore();
      if (choice === 'app' && (await latestConfirm.current())) leaveApp();
    }

    const goBack = () => {
      const stack = navigation.getState();
      const drawer = stack.routes[stack.index]?.state;
      if (drawer?.key && (drawer.history?.length ?? 0) > 1) {
        navigation.dispatch({ ...CommonActions.goBack(), target: drawer.key });
      } else {
        void askWhereTo();
      }
    };
    // While another screen lies over the menu's, the button closes that one.
    return onHardwareBack(goBack, navigation.isFocused);
  }, [navigation, exitStore]);
}
