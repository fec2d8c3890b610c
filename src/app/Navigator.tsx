import {
  createNativeStackNavigator,
  type NativeStackHeaderProps,
} from '@react-navigation/native-stack';
import { View } from 'react-native';
import { useTheme } from 'react-native-paper';
import {
  APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
  APP_LOGGED_IN_STATE_STORE_DASHBOARD,
  APP_LOGGED_OUT_STATE,
  APP_ONBOARDING_STATE,
} from '../state/appStates';
import { useAppSelector } from '../state/store';
import { GlassHeader } from '../ui';
import type { RouteEntry } from '../ui/navigation/routeEntry';
import { Routes } from './routes';

const Stack = createNativeStackNavigator();

const screensOfState: Record<string, RouteEntry[] | undefined> = {
  [APP_LOGGED_OUT_STATE]: Routes.auth,
  [APP_ONBOARDING_STATE]: Routes.onboarding,
  [APP_LOGGED_IN_STATE_MAIN_DASHBOARD]: Routes.mainDashboard,
  [APP_LOGGED_IN_STATE_STORE_DASHBOARD]: Routes.storeDashboard,
};

/** Registers only the screens of the current app state, so no other screen can be reached. */
export function Navigator() {
  const { appState, appInitialRoute } = useAppSelector((state) => state.app);
  const screens = screensOfState[appState] ?? [Routes.booting];
  const first = screens.find(({ name }) => name === appInitialRoute) ?? screens[0];
  if (!first) return null;
  return (
    // A stack keeps the initial route it was made with, so each state gets a stack of its own.
    <Stack.Navigator
      key={appState}
      initialRouteName={first.name}
      screenOptions={{ gestureEnabled: true, animation: 'ios_from_right', header: TitleBar }}
    >
      {screens.map((entry) => (
        <Stack.Screen key={entry.name} {...entry} />
      ))}
    </Stack.Navigator>
  );
}

/** The header of the screens that don't draw their own, in the look of those that do. */
function TitleBar({ navigation, options, back }: NativeStackHeaderProps) {
  const { colors } = useTheme();
  return (
    <View style={{ backgroundColor: colors.background }}>
      <GlassHeader
        title={options.title ?? ''}
        onBackPress={back ? () => navigation.goBack() : undefined}
      />
    </View>
  );
}
