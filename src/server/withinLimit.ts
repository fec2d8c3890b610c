export class LimitRanOut extends Error {
  constructor() {
    super('The server did not answer in time.');
  }
}

/**
 * What the exchange comes to, or a failure when the limit runs out first. The abort alone would not do:
 * on a phone, the text of an aborted answer still comes, as far as it got. An exchange that goes on can have
 * its time start anew.
 */
export async function withinLimit<T>(
  limitMs: number,
  exchange: (controller: AbortController, startAnew: () => void) => Promise<T>,
  controller = new AbortController(),
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let startAnew = () => {};
  const limit = new Promise<never>((_, reject) => {
    startAnew = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        reject(new LimitRanOut());
        controller.abort();
      }, limitMs);
    };
  });
  startAnew();
  try {
    return await Promise.race([exchange(controller, startAnew), limit]);
  } finally {
    clearTimeout(timer);
  }
}
