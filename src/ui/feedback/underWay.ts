/**
 * What is on its way to the service by the names of what it changes. It outlives the screens: whoever
 * leaves one while it sends, and comes back, must not send the same thing a second time.
 */
const underWay = new Set<string>();
const listeners = new Set<() => void>();

const tellListeners = () => {
  for (const listener of listeners) listener();
};

export const isUnderWay = (things: readonly string[]): boolean =>
  things.some((thing) => underWay.has(thing));

/** Gives the way to let go of them again, once: by then somebody else may hold them. */
export function holdUnderWay(things: readonly string[]): () => void {
  for (const thing of things) underWay.add(thing);
  tellListeners();
  let held = true;
  return () => {
    if (!held) return;
    held = false;
    for (const thing of things) underWay.delete(thing);
    tellListeners();
  };
}

export function onUnderWayChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
