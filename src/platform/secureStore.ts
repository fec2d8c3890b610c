import { getItemAsync } from 'expo-secure-store';

export {
  deleteItemAsync as deleteSecureItem,
  setItemAsync as setSecureItem,
} from 'expo-secure-store';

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
