import { useState } from 'react';
import { withDecimalPoint } from '../text/typedNumbers';

/**
 * A box that shows a quantity as it is typed, and gives it with a decimal point: "1,5" as "1.5" and "1,200" as
 * "1200". The comma has to stay in the box, as "1,2" may be on its way to "1,200".
 */
export function useQuantityText(quantity: string, onChange: (quantity: string) => void) {
  const [typed, setTyped] = useState(quantity);
  return {
    value: withDecimalPoint(typed) === quantity ? typed : quantity,
    onChangeText: (text: string) => {
      setTyped(text);
      onChange(withDecimalPoint(text));
    },
  };
}
