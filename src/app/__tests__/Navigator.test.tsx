import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import {
  APP_BOOTING_STATE,
  APP_LOGGED_OUT_STATE,
  APP_ONBOARDING_STATE,
} from '../../state/appStates';
import { setAppInitialRoute, setAppState } from '../../state/slices/appSlice';
import { store } from '../../state/store';
import { Navigator } from '../Navigator';

jest.mock('../routes', () => {
  const { createElement } = jest.requireActual('react');
  const { Text } = jest.requireActual('react-native');
  const entry = (name: string) => {
    const Screen = () => createElement(Text, null, name);
    return { name, component: Screen, options: {} };
  };
  return {
    Routes: {
      booting: entry('AppBootingScreen'),
      auth: [entry('LandingScreen'), entry('LoginScreen')],
      onboarding: [],
    },
  };
});

const go = (state: typeof APP_BOOTING_STATE | typeof APP_LOGGED_OUT_STATE, route?: string) =>
  act(() => {
    if (route) store.dispatch(setAppInitialRoute(route));
    store.dispatch(setAppState(state));
  });

test('each state opens on the initial route where it has that screen, else on its first', () => {
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Navigator />
      </NavigationContainer>
    </Provider>,
  );
  screen.getByText('AppBootingScreen');

  go(APP_LOGGED_OUT_STATE);
  screen.getByText('LandingScreen');

  go(APP_BOOTING_STATE);
  go(APP_LOGGED_OUT_STATE, 'LoginScreen');
  screen.getByText('LoginScreen');
  expect(screen.queryByText('LandingScreen')).toBeNull();

  go(APP_LOGGED_OUT_STATE, 'LandingScreen');
  screen.getByText('LoginScreen');

  act(() => void store.dispatch(setAppState(APP_ONBOARDING_STATE)));
  expect(screen.toJSON()).toBeNull();
});
