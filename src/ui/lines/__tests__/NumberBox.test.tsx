/*
 * Types into a rendered NumberBox, found by its label, and pins both the text it shows and the
 * number that gets stored. Each Line keeps that number in state and hands it back as the value, so
 * the assertions see the box after the full round trip.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { PaperProvider } from 'react-native-paper';
import { NumberBox } from '../NumberBox';
import { PRICE_RULES } from '../numberBoxRules';

it('shows what was typed until another number is stored', () => {
  const stored: number[] = [];
  function Line() {
    const [quantity, setQuantity] = useState(1);
    const store = (typed: number) => {
      // The cap makes the stored number differ from the typed one: 7 is stored as 5, so the box
      // changes to "5", while "2," still means 2 and stays.
      const inStock = Math.min(typed, 5);
      stored.push(inStock);
      setQuantity(inStock);
    };
    return <NumberBox label="Qty" value={quantity} onChange={store} />;
  }
  render(<Line />, { wrapper: PaperProvider });
  const box = () => screen.getByLabelText('Qty');

  fireEvent.changeText(box(), '2,');
  expect(box().props.value).toBe('2,');
  fireEvent.changeText(box(), '7');
  expect(box().props.value).toBe('5');
  fireEvent.changeText(box(), '');
  expect(box().props.value).toBe('');
  expect(stored).toEqual([2, 5, 0]);
});

it('refuses a price with a point before its thousands, whatever is typed behind it', () => {
  function Line() {
    const [total, setTotal] = useState(0);
    // Copied on each render, so it holds the latest total when a row of results is built.
    stored = total;
    return <NumberBox label="Total" rules={PRICE_RULES} value={total} onChange={setTotal} />;
  }
  let stored = 0;
  render(<Line />, { wrapper: PaperProvider });
  const box = () => screen.getByLabelText('Total');
  const keys = ['1.50', '1.500', '1.5000', '1500', '0.125'].map((text) => {
    fireEvent.changeText(box(), text);
    return [box().props.value, stored, screen.queryByRole('alert')?.props.children];
  });
  // A refused text stays in the box while 0 is stored.
  const refused = ['1.500', 0, 'Write 1500, without a point'];
  expect(keys).toEqual([
    ['1.50', 1.5, undefined],
    refused,
    refused,
    ['1500', 1500, undefined],
    ['0.12', 0.12, undefined],
  ]);
});
