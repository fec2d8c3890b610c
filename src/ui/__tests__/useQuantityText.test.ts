/*
 * Types texts one after another into the quantity hook: the box gives each back unchanged, while
 * the quantity follows as a plain number.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import { useQuantityText } from '../forms/useQuantityText';

test('a comma stays in the box as it was typed, and separates thousands or decimals', () => {
  const { result } = renderHook(() => {
    const [quantity, setQuantity] = useState('');
    return { quantity, ...useQuantityText(quantity, setQuantity) };
  });
  // Each text replaces the last, so '1,50' reads as '1.50' but '1,500' as '1500'.
  const typed = ['1', '1,', '1,5', '1,50', '1,500', '1 500', '12,5', '١٢٫٥'].map((text) => {
    act(() => result.current.onChangeText(text));
    expect(result.current.value).toBe(text);
    return result.current.quantity;
  });
  expect(typed).toEqual(['1', '1.', '1.5', '1.50', '1500', '1500', '12.5', '12.5']);
});
