/** A page can't open the apps beside its browser. */
export async function startOtherApp(): Promise<void> {
  throw new Error('No other apps in a browser');
}
