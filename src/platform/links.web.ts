/** Opens an address in a new tab; false when the browser refuses. */
export async function openAddress(url: string): Promise<boolean> {
  // With "noopener" the browser always answers null, so the link to this page is cut by hand.
  const opened = window.open(url, '_blank');
  if (!opened) return false;
  opened.opener = null;
  return true;
}

/** A page can't open the device's settings. */
export const openDateSettings = async (): Promise<boolean> => false;

export const appLinkPrefix = (): string => `${window.location.origin}/`;
