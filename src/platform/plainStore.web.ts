export async function getPlainItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setPlainItem(key: string, value: string): Promise<void> {
  localStorage.setItem(key, value);
}

export async function deletePlainItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
