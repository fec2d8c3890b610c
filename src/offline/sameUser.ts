import { savedCopies } from './savedCopies';

/** Gives a test that stays true until the user changes: what one of them asked for is never another's. */
export function whileSameUser(): () => boolean {
  const userId = savedCopies.userId();
  return () => savedCopies.userId() === userId;
}
