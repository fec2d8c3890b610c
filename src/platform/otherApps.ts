interface OtherAppActivity {
  packageName: string;
  className: string;
  /** Handed over as texts. */
  extra: Record<string, string>;
}

/** Opens one screen of another app. Rejects when the phone refuses. */
export async function startOtherApp(activity: OtherAppActivity): Promise<void> {
  // The library throws as soon as it loads where its native half is missing.
  const {
    startActivityAsync,
  }: typeof import('expo-intent-launcher') = require('expo-intent-launcher');
  await startActivityAsync('android.intent.action.MAIN', activity);
}
