import * as WebBrowser from 'expo-web-browser';

/** Shows a page in a browser over the app; ends when the user closes it. */
export async function openInAppBrowser(url: string): Promise<void> {
  await WebBrowser.openBrowserAsync(url);
}

/**
 * Runs a sign-in in a browser over the app until it comes back to `returnUrl`.
 * Gives the address it came back with, or null when the user closed the browser.
 */
export async function signInWithBrowser(url: string, returnUrl: string): Promise<string | null> {
  const result = await WebBrowser.openAuthSessionAsync(url, returnUrl, { showInRecents: false });
  return result.type === 'success' && result.url ? result.url : null;
}
