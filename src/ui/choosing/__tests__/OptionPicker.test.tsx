import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { OptionPicker } from '../OptionPicker';
import type { PickerOption } from '../options';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 24, right: 0, bottom: 20, left: 0 },
};

test('the end of the list brings every option that a search finds', () => {
  const options: PickerOption[] = Array.from({ length: 300 }, (_, index) => ({
    key: String(index),
    title: index % 3 ? `Soap ${index}` : `Rice ${index}`,
  }));
  options.push({ key: 'new', title: 'Add one', pinned: true });
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <PaperProvider>
        <OptionPicker
          title="Items"
          options={options}
          emptyText="None"
          onPick={jest.fn()}
          onClose={jest.fn()}
        />
      </PaperProvider>
    </SafeAreaProvider>,
  );
  const list = () => screen.UNSAFE_getByType(FlatList).props;
  const scrollToEnd = () => {
    for (let page = 0; page < 10; page += 1) act(() => list().onEndReached());
    return list().data;
  };
  expect(scrollToEnd()).toEqual(options);
  fireEvent.changeText(screen.getByPlaceholderText(/^Search/), ' RICE ');
  expect(list().data.length).toBeLessThan(100);
  expect(scrollToEnd()).toEqual(options.filter(({ title }) => !title.startsWith('Soap')));
});
