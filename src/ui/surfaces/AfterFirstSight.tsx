import { type ReactNode, startTransition, useEffect, useState } from 'react';

/** Draws its children right after the screen stands: what isn't in sight at first needn't hold it up. */
export function AfterFirstSight({ children }: { children: ReactNode }) {
  const [stands, setStands] = useState(false);
  useEffect(() => startTransition(() => setStands(true)), []);
  return stands ? children : null;
}
