import { createContext } from 'react';
import { logFailure } from '../../platform/log';
import { getPlainItem, setPlainItem } from '../../platform/plainStore';

const THEME_KEY = 'themePreference';

type Preferences = { toggleTheme: () => void; isThemeDark: boolean };

export const PreferencesContext = createContext<Preferences>({
  toggleTheme: () => {},
  isThemeDark: false,
});

export async function persistTheme(dark: boolean): Promise<void> {
  try {
    await setPlainItem(THEME_KEY, dark ? 'dark' : 'light');
  } catch (error) {
    logFailure('Failed to persist theme preference', error);
  }
}

export async function getPersistedTheme(): Promise<boolean> {
  try {
    return (await getPlainItem(THEME_KEY)) === 'dark';
  } catch (error) {
    logFailure('Failed to get persisted theme preference', error);
    return false;
  }
}
