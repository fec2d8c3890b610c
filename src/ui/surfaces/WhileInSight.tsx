import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useRef } from 'react';

/**
 * Draws its children anew only while the screen is in sight. Each sale brings new lists for the screens
 * that lie under the till; drawing them would keep the next customer waiting.
 */
export function WhileInSight({ children }: { children: ReactNode }) {
  const drawn = useRef(children);
  if (useIsFocused()) drawn.current = children;
  return drawn.current;
}
