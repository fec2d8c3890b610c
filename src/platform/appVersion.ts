import Constants from 'expo-constants';

/** The version that the build was configured with. */
export const configuredVersion = (): string | null => Constants.expoConfig?.version ?? null;
