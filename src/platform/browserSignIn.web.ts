import { maybeCompleteAuthSession } from 'expo-web-browser';

/**
 * A sign-in in the browser runs in a window of its own, which ends on this page. There the page only
 * hands its address to the window that opened it. True when this is such a window.
 */
export function handBackBrowserSignIn(): boolean {
  if (!window.opener || !window.location.pathname.startsWith('/mobile-login/')) return false;
  // The check would compare with the phone's return address, which no browser can show.
  return maybeCompleteAuthSession({ skipRedirectCheck: true }).type === 'success';
}
