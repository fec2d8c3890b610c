/** A phone runs the app once; only a browser can have it open in several tabs. */
export function restartWhenAnotherTabChanges(_secureItem: string): void {}
