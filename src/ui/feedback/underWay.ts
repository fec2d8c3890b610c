import { savedCopies } from '../../offline/savedCopies';
import { listeners } from '../../state/listeners';

/**
 * What is on its way to the service by the names of what it changes. It outlives the screens: whoever
 * leaves one while it sends, and comes back, must not send the same thing a second time. Nor must a user
 * who signs in again; another one may.
 */
const underWay = new Set<string>();
const changes = listeners();

const ownNames = (things: readonly string[]) =>
  things.map((thing) => `u${savedCopies.userId()}:${thing}`);

export const isUnderWay = (things: readonly string[]): boolean =>
  ownNames(things).some((name) => underWay.has(name));

/** Gives the way to let go of them again, once: by then somebody else may hold them. */
export function holdUnderWay(things: readonly string[]): () => void {
  const names = ownNames(things);
  for (const name of names) underWay.add(name);
  changes.tell();
  let held = true;
  return () => {
    if (!held) return;
    held = false;
    for (const name of names) underWay.delete(name);
    changes.tell();
  };
}

export const onUnderWayChange = changes.listen;
