import { createContext, type ReactNode, useContext } from 'react';

const IsShut = createContext(false);

/**
 * Shuts every field and button inside it. What is entered while something is being sent would be neither
 * sent nor kept, and the user would be told that all was saved.
 */
export function Shut({ when, children }: { when: boolean; children: ReactNode }) {
  const isShut = useContext(IsShut) || when;
  return <IsShut.Provider value={isShut}>{children}</IsShut.Provider>;
}

/** For what stays usable all the same in a form that is shut. */
export const StaysOpen = ({ children }: { children: ReactNode }) => (
  <IsShut.Provider value={false}>{children}</IsShut.Provider>
);

/** Whether a control is shut, by itself or by what is around it. */
export function useShut(disabled?: boolean | null): boolean {
  const isShut = useContext(IsShut);
  return isShut || disabled === true;
}
