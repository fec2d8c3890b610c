/** A browser has no hardware back button; its own back button belongs to the page's history. */
export function onHardwareBack(_handler: () => boolean): () => void {
  return () => {};
}

/** A page can't close itself. */
export const leaveApp = (): void => {};
