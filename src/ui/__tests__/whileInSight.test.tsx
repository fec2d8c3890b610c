/*
 * Puts one screen over another in a real stack and changes the data of the covered one, to see
 * that `WhileInSight` holds back its drawing and catches up on return.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { useSyncExternalStore } from 'react';
import { Text } from 'react-native';
import { WhileInSight } from '../surfaces/WhileInSight';

const Stack = createNativeStackNavigator<{ Sales: undefined; Till: undefined }>();

test('a covered screen shows the latest once it is uncovered, and is not drawn before', () => {
  // The count lives outside React, and `tell` becomes the listener once the screen subscribes. So
  // `sell` must change the count first and tell afterwards.
  let sales = 0;
  let tell = () => {};
  const subscribe = (changed: () => void) => {
    tell = changed;
    return () => {};
  };
  const drawn = jest.fn();
  const List = ({ count }: { count: number }) => {
    drawn();
    return <Text>{`${count} sales`}</Text>;
  };
  const Sales = () => (
    <WhileInSight>
      <List count={useSyncExternalStore(subscribe, () => sales)} />
    </WhileInSight>
  );
  const sell = () =>
    act(() => {
      sales += 1;
      tell();
    });
  const navigation = createNavigationContainerRef<{ Sales: undefined; Till: undefined }>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Sales" component={Sales} />
        <Stack.Screen name="Till">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  sell();
  expect(screen.getByText('1 sales')).toBeOnTheScreen();
  act(() => navigation.navigate('Till'));
  // Forgets the drawings made while the list was in sight, so that only those under the Till would
  // count.
  drawn.mockClear();
  sell();
  sell();
  expect(drawn).not.toHaveBeenCalled();
  act(() => navigation.goBack());
  // One sale in sight and two while covered: the list goes from 1 straight to 3.
  expect(screen.getByText('3 sales')).toBeOnTheScreen();
});
