import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useKeyboardState } from '../../platform/keyboard';
import * as plainStore from '../../platform/plainStore';
import {
  appDarkTheme,
  DetailRow,
  FullScreenSheet,
  GlassFab,
  GlassHeader,
  getPersistedTheme,
  MessageBar,
  NumberBox,
  PasswordField,
  persistTheme,
  Screen,
  SearchBox,
  Shut,
  SoftActionButton,
  showMessage,
  TextField,
  ThemedDropdown,
  useViewMode,
  ViewModeToggle,
} from '..';
import { SheetField } from '../sheetImport';

jest.mock('../../platform/plainStore', () => {
  const kept = new Map<string, string>();
  return {
    getPlainItem: jest.fn(async (key: string) => kept.get(key) ?? null),
    setPlainItem: jest.fn(async (key: string, value: string) => void kept.set(key, value)),
  };
});

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 24, right: 0, bottom: 20, left: 0 },
};
const App = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={metrics}>
    <PaperProvider theme={appDarkTheme}>{children}</PaperProvider>
  </SafeAreaProvider>
);
const show = (element: ReactElement) => render(element, { wrapper: App });

test('a loading button still takes presses, a disabled one does not', async () => {
  const loading = jest.fn();
  const disabled = jest.fn();
  show(
    <>
      <SoftActionButton icon="check" label="Loading" loading onPress={loading} />
      <SoftActionButton icon="check" label="Disabled" disabled onPress={disabled} />
      <GlassFab icon="plus" label="Add" disabled onPress={disabled} />
    </>,
  );
  for (const name of ['Loading', 'Disabled', 'Add']) {
    await userEvent.press(screen.getByRole('button', { name }));
  }
  expect(loading).toHaveBeenCalledTimes(1);
  expect(disabled).not.toHaveBeenCalled();
});

test('the header prefers the way back to the menu, and can hold it shut', async () => {
  const back = jest.fn();
  show(<GlassHeader title="Sale" onBackPress={back} onMenuPress={jest.fn()} backDisabled />);
  expect(screen.queryByRole('button', { name: 'Menu' })).toBeNull();
  await userEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(back).not.toHaveBeenCalled();
});

test.each([
  [0, '0'],
  ['  ', '—'],
  [null, '—'],
  [' two ', ' two '],
])('a detail of %j reads %j', (value, text) => {
  show(<DetailRow label="Value" value={value} />);
  expect(screen.getByText(text, { normalizer: (shown) => shown })).toBeTruthy();
});

test('the eye shows and hides a password', async () => {
  show(<PasswordField label="Password" value="secret" />);
  const isHidden = () => screen.getByDisplayValue('secret').props.secureTextEntry;
  expect(isHidden()).toBe(true);
  await userEvent.press(screen.getByRole('button', { name: 'Show password' }));
  expect(isHidden()).toBe(false);
});

test('an Arabic or Persian keyboard types numbers and codes, and names as they are', async () => {
  const type = jest.fn();
  const field = { value: '', onChangeText: type };
  show(
    <>
      <TextField label="Price" keyboardType="decimal-pad" {...field} />
      <TextField label="Phone" keyboardType="phone-pad" {...field} />
      <TextField label="Barcode" isCode {...field} />
      <TextField label="Name" {...field} />
      <NumberBox label="Qty" value={0} onChange={type} />
      <SheetField label="TPIN" keyboardType="number-pad" value="" onChange={type} />
      <SearchBox placeholder="Search" autoFocus={false} onSearch={type} />
    </>,
  );
  const typed = [
    ['Price', '٢٥٫٥٠', '25.50'],
    ['Phone', '+۲۶۰ ۹۷', '+260 97'],
    ['Barcode', 'A٦٠٠', 'A600'],
    ['Name', 'حليب ٣', 'حليب ٣'],
    ['Qty', '١٬٢٥٠', 1250],
    ['TPIN', '١٠٠', '100'],
    ['Search', '٠٩٧٧', '0977'],
    ['Search', 'حليب ٣', 'حليب ٣'],
  ] as const;
  for (const [label, text] of typed) await fireEvent.changeText(screen.getByLabelText(label), text);
  expect(type.mock.calls.flat()).toEqual(typed.map(([, , given]) => given));
});

test('a dropdown finds an option by its text and hands it over', async () => {
  const onChange = jest.fn();
  const data = [
    { code: 'ZM', name: 'Zambia' },
    { code: 'MW', name: 'Malawi' },
  ];
  show(
    <ThemedDropdown
      data={data}
      labelField="name"
      valueField="code"
      value="ZM"
      search
      onChange={onChange}
      accessibilityLabel="Country"
    />,
  );
  const field = screen.getByRole('combobox', { name: 'Country' });
  await userEvent.press(field);
  await userEvent.type(await screen.findByPlaceholderText('Search...'), 'mala');
  expect(screen.queryByRole('option', { name: 'Zambia' })).toBeNull();
  await userEvent.press(screen.getByRole('option', { name: 'Malawi' }));
  expect(onChange).toHaveBeenCalledWith(data[1]);
  expect(screen.queryByPlaceholderText('Search...')).toBeNull();
});

test('a dropdown shows what stands above the chosen option', async () => {
  const days = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'].map((name) => ({ name }));
  show(
    <ThemedDropdown
      data={days}
      labelField="name"
      valueField="name"
      value="Sat"
      onChange={jest.fn()}
    />,
  );
  await userEvent.press(screen.getByRole('combobox'));
  expect(screen.getAllByRole('option')).toHaveLength(days.length);
});

test('a list left open when its form is shut does not come back with the form', async () => {
  const field = (isShut: boolean) => (
    <Shut when={isShut}>
      <ThemedDropdown
        data={[{ code: 'ZM', name: 'Zambia' }]}
        labelField="name"
        valueField="code"
        onChange={jest.fn()}
      />
    </Shut>
  );
  const { rerender } = render(field(false), { wrapper: App });
  await userEvent.press(screen.getByRole('combobox'));
  expect(await screen.findByRole('option', { name: 'Zambia' })).toBeTruthy();
  rerender(field(true));
  rerender(field(false));
  expect(screen.queryByRole('option', { name: 'Zambia' })).toBeNull();
});

test('a new message takes the place of the one showing', () => {
  show(<MessageBar />);
  act(() => showMessage('First'));
  act(() => showMessage('Second'));
  expect(screen.queryByText('First')).toBeNull();
  expect(screen.getByText('Second')).toBeTruthy();
});

const HIT = <Text>Hit</Text>;

test.each([
  ['a message', 'bottom', 280, () => <MessageBar />],
  ['a searched list', 'paddingBottom', 300, () => <Screen aboveKeyboard>{HIT}</Screen>],
  [
    'a picker',
    'paddingBottom',
    300,
    () => (
      <FullScreenSheet title="Pick" onClose={() => {}}>
        {HIT}
      </FullScreenSheet>
    ),
  ],
] as const)('%s stands above an open keyboard', (_, edge, room, draw) => {
  const keyboardIs = (height: number) =>
    jest.mocked(useKeyboardState).mockImplementation((select) => select?.({ height } as never));
  keyboardIs(300);
  show(draw());
  act(() => void showMessage('Hit'));
  const edges: unknown[] = [];
  let place: ReturnType<typeof screen.getByText> | null = screen.getByText('Hit');
  for (; place; place = place.parent) edges.push(StyleSheet.flatten(place.props.style)?.[edge]);
  keyboardIs(0);
  expect(edges).toContain(room);
});

test('a list remembers how it was shown', async () => {
  function Screen() {
    const [mode, setMode] = useViewMode('demo.viewMode');
    return <ViewModeToggle value={mode} onChange={setMode} />;
  }
  const isList = () =>
    screen.getByRole('radio', { name: 'List view' }).props.accessibilityState.checked;
  const first = show(<Screen />);
  await act(async () => {});
  expect(isList()).toBe(false);
  fireEvent.press(screen.getByRole('radio', { name: 'List view' }));
  first.unmount();
  show(<Screen />);
  await act(async () => {});
  expect(isList()).toBe(true);
});

test('only the stored word "dark" starts the app dark', async () => {
  expect(await getPersistedTheme()).toBe(false);
  await persistTheme(true);
  expect(await getPersistedTheme()).toBe(true);
  await plainStore.setPlainItem('themePreference', 'Dark');
  expect(await getPersistedTheme()).toBe(false);
});
