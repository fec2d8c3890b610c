export class LimitRanOut extends Error {
  constructor() {
    super('The server did not answer in time.');
  }
}

/**
 * What the exchange comes to, or a failure when the limit runs out first. The abort alone would not do:
 * on a phone, the text of an aborted answer still comes, as far as it got.
 */
export async function withinLimit<T>(
  limitMs: number,
  exchange: (controller: AbortController) => Promise<T>,
  controller = new AbortController(),
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new LimitRanOut());
      controller.abort();
    }, limitMs);
  });
  try {
    return await Promise.race([exchange(controller), limit]);
  } finally {
    clearTimeout(timer);
  }
}
