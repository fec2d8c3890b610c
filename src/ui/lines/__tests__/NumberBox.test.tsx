import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { PaperProvider } from 'react-native-paper';
import { NumberBox } from '../NumberBox';

it('shows what was typed until another number is stored', () => {
  const stored: number[] = [];
  function Line() {
    const [quantity, setQuantity] = useState(1);
    const store = (typed: number) => {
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
