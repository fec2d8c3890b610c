/** A browser offers no safer place to a page than its own storage. */

export async function getSecureItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setSecureItem(key: string, value: string): Promise<void> {
  localStorage.setItem(key, value);
}

export async function deleteSecureItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
