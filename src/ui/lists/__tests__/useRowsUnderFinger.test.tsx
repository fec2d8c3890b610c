/*
 * Checks that a touch on a row learns that the list is behind the typed text while the new rows
 * are still being drawn. A child that never finishes drawing keeps the list in that state for as
 * long as the test needs.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Suspense, use } from 'react';
import { Text, TextInput } from 'react-native';
import { useRowsUnderFinger } from '../useRowsUnderFinger';
import { useSearchText } from '../useSearchText';

/**
 * Never settles, so whatever waits for it stays suspended.
 */
const endless = new Promise<void>(() => {});

/** The browser never gets to the end of drawing what was typed. */
function SlowRows({ text }: { text: string }) {
  // The first drawing, with an empty text, gets through and puts the rows on screen. Any later one
  // with a text stops here.
  if (text) use(endless);
  return null;
}

test('a press is known to overtake the list also while that is being drawn', async () => {
  const wasBehind = jest.fn();
  function List() {
    const { text, search, catchUp } = useSearchText();
    const found = ['Tea', 'Soap', 'Sugar'].filter((name) => name.toLowerCase().includes(text));
    // The callback runs on a touch, and its result tells the hook whether the rows are out of
    // date.
    const { rows, Cell } = useRowsUnderFinger(found, () => {
      const isBehind = catchUp();
      wasBehind(isBehind);
      return isBehind;
    });
    return (
      <>
        <TextInput testID="search" onChangeText={search} />
        {rows.map((item, index) => {
          const cell = { item, index, cellKey: item, testID: item, style: null };
          return (
            <Cell key={item} {...cell}>
              <Text>{item}</Text>
            </Cell>
          );
        })}
        <SlowRows text={text} />
      </>
    );
  }
  render(
    <Suspense fallback={null}>
      <List />
    </Suspense>,
  );
  await act(async () => fireEvent.changeText(screen.getByTestId('search'), 's'));
  // 'Soap' is still there from the drawing before the 's', and its cell carries the touch handler.
  const { onStartShouldSetResponderCapture: touch } = screen.getByTestId('Soap').props;
  await act(async () => touch());
  expect(wasBehind).toHaveBeenCalledWith(true);
});
