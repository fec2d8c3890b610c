import { callNative, hasNativeModule } from './nativeModule';
import { withinTimeLimit } from './timeLimit';

export interface StoreUpdateAnswer {
  available?: unknown;
}

interface AppUpdateModule {
  installerPackageName(): string | null;
  versionName(): string | null;
  checkPlayUpdate(): Promise<StoreUpdateAnswer | null>;
}

const MODULE = 'AppUpdate';
const STORE_CHECK_TIMEOUT_MS = 10_000;

export const isAvailable = (): boolean => hasNativeModule(MODULE);

/** The package that installed this app. */
export const installerPackageName = (): string | null =>
  callNative<AppUpdateModule, string | null>(MODULE, (m) => m.installerPackageName(), null);

export const versionName = (): string | null =>
  callNative<AppUpdateModule, string | null>(MODULE, (m) => m.versionName(), null);

/** Asks the store whether it has a newer build; null when no answer comes in time. */
export async function checkPlayUpdate(): Promise<StoreUpdateAnswer | null> {
  const answer = callNative<AppUpdateModule, Promise<StoreUpdateAnswer | null>>(
    MODULE,
    (m) => m.checkPlayUpdate(),
    Promise.resolve(null),
  );
  return (await withinTimeLimit(answer, STORE_CHECK_TIMEOUT_MS)) ?? null;
}
