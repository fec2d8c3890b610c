import { useWindowDimensions } from 'react-native';

/** The window's width as its texts see it: large letters leave them as little as a small phone does. */
export function useTextRoom(): number {
  const { width, fontScale } = useWindowDimensions();
  return width / fontScale;
}
