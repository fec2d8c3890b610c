/** A phone for tests of the app's start and session: its stores in memory, the service in `answer`. */

export const secureItems = new Map<string, string>();
export const plainItems = new Map<string, string>();
export const savedKeys = new Set<string>();

export const secureStore = {
  getSecureItem: async (key: string) => secureItems.get(key) ?? null,
  setSecureItem: async (key: string, value: string) => void secureItems.set(key, value),
  deleteSecureItem: async (key: string) => void secureItems.delete(key),
};

export const plainStore = {
  getPlainItem: async (key: string) => plainItems.get(key) ?? null,
  setPlainItem: async (key: string, value: string) => void plainItems.set(key, value),
  deletePlainItem: async (key: string) => void plainItems.delete(key),
};

const keysBeginning = (prefix: string) => [...savedKeys].filter((key) => key.startsWith(prefix));

export const offlineStore = async () => ({
  cacheKeys: async (prefix: string) => keysBeginning(prefix),
  cacheDeletePrefix: async (prefix: string) => {
    for (const key of keysBeginning(prefix)) savedKeys.delete(key);
  },
});

export const service = {
  requests: [] as { url: string; headers: Headers }[],
  answer: (_url: string): Response | Promise<Response> => new Response('{}'),
};

export const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), { status });

export function resetPhone() {
  secureItems.clear();
  plainItems.clear();
  savedKeys.clear();
  service.requests = [];
  globalThis.fetch = (async (input: string, init?: RequestInit) => {
    service.requests.push({ url: String(input), headers: new Headers(init?.headers) });
    return service.answer(String(input));
  }) as typeof fetch;
}
