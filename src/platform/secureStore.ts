import { getItemAsync, setItemAsync } from 'expo-secure-store';

export { deleteItemAsync as deleteSecureItem } from 'expo-secure-store';

const PAUSES_MS = [100, 400, 1500];

/** A phone's keystore fails now and then, and answers a moment later. */
export async function getSecureItem(key: string): Promise<string | null> {
  for (const pauseMs of PAUSES_MS) {
    try {
      return await getItemAsync(key);
    } catch {
      await new Promise((passed) => setTimeout(passed, pauseMs));
    }
  }
  return getItemAsync(key);
}

let tookLast = true;

/** False once the phone refused to save something. A keystore that is broken for good does nothing else. */
export const secureStoreWorks = (): boolean => tookLast;

export async function setSecureItem(key: string, value: string): Promise<void> {
  try {
    await setItemAsync(key, value);
    tookLast = true;
  } catch (error) {
    tookLast = false;
    throw error;
  }
}
