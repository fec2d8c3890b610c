import { createURL } from 'expo-linking';
import { Linking } from 'react-native';

/** Hands an address to the system; false when nothing on the phone opens it. */
export async function openAddress(url: string): Promise<boolean> {
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

/** Opens the phone's date and time settings; false when that fails. */
export async function openDateSettings(): Promise<boolean> {
  try {
    await Linking.sendIntent('android.settings.DATE_SETTINGS');
    return true;
  } catch {
    return false;
  }
}

/** What the addresses that open this app begin with. */
export const appLinkPrefix = (): string => createURL('/');
