/*
 * Finds a Chromium that can be executed and answers its path, installing one only when none is
 * found. A path chosen in CHROMIUM_PATH wins, then come the folders of PATH and the place where
 * Playwright keeps its own. After an install the same search runs again, so a new browser has to
 * pass the same test as an old one.
 */
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { chromium } from '@playwright/test';
import { run } from './run';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const APT_WAIT_S = 300;

function runnable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** A browser that is here already. */
export function installedChromium(): string | undefined {
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => NAMES.map((name) => join(folder, name)));
  return [...onPath, chromium.executablePath()].find(runnable);
}

/** `apt-get update` ignores the lock's timeout: it fails at once while another one runs. */
async function updatePackageLists(): Promise<void> {
  const lastTryAt = Date.now() + APT_WAIT_S * 1000;
  for (;;) {
    try {
      // LC_ALL=C keeps the messages of apt in English, which the search for "Could not get lock"
      // below depends on.
      await run('apt-get', ['update'], { LC_ALL: 'C' });
      return;
    } catch (error) {
      if (!String(error).includes('Could not get lock') || Date.now() > lastTryAt) throw error;
      await wait(2000);
    }
  }
}

/** The browser for the journeys: the one in CHROMIUM_PATH, else one found here, else a new one. */
export async function findChromium(): Promise<string> {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) {
    if (runnable(chosen)) return chosen;
    // A wrong choice ends here instead of falling back to another browser unnoticed.
    throw new Error(`CHROMIUM_PATH names no program that can be run: ${chosen}`);
  }
  const present = installedChromium();
  if (present) return present;

  // apt-get needs root to install; getuid does not exist on Windows, hence the optional call.
  if (process.getuid?.() === 0 && runnable('/usr/bin/apt-get')) {
    await updatePackageLists();
    const options = ['-y', '--no-install-recommends', '-o', `DPkg::Lock::Timeout=${APT_WAIT_S}`];
    await run('apt-get', ['install', ...options, 'chromium'], {
      DEBIAN_FRONTEND: 'noninteractive',
    });
  } else {
    await run('playwright', ['install', 'chromium']);
  }
  const added = installedChromium();
  if (!added) throw new Error('Chromium was installed but is not found; set CHROMIUM_PATH.');
  return added;
}
