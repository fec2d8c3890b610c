import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { PaperProvider, Text } from 'react-native-paper';
import { Provider } from 'react-redux';
import { store } from '../../state/store';
import { AlertHost } from '../dialogs/AlertHost';
import { MessageBar } from '../feedback/MessageBar';
import type { AppRoutes } from '../navigation/appRoutes';
import type { RouteEntry } from '../navigation/routeEntry';

/** What the screen before the tested one shows: it is in sight again once the tested one has closed. */
export const SCREEN_BEFORE = 'The screen before';

const Stack = createNativeStackNavigator();
const Before = () => <Text>{SCREEN_BEFORE}</Text>;

/** Draws a screen as the app does: over another one, with the app's state, messages and alerts. */
export function renderScreen<Name extends keyof AppRoutes>(
  name: Name,
  component: ComponentType,
  params?: AppRoutes[Name],
  /** The screens that the tested one leads to. */
  others: readonly RouteEntry[] = [],
) {
  return render(
    <Provider store={store}>
      <PaperProvider>
        <NavigationContainer
          initialState={{ index: 1, routes: [{ name: 'Before' }, { name, params }] }}
        >
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="Before" component={Before} />
            <Stack.Screen name={name} component={component} />
            {others
              .filter((other) => other.name !== name)
              .map((other) => (
                <Stack.Screen
                  key={other.name}
                  name={other.name}
                  getComponent={other.getComponent}
                />
              ))}
          </Stack.Navigator>
        </NavigationContainer>
        <MessageBar />
        <AlertHost />
      </PaperProvider>
    </Provider>,
  );
}
