interface RunOptions {
  /** Requests made before the first run has begun join it, instead of asking for one more. */
  joinSameTurn?: boolean;
}

/**
 * Gives a trigger that runs the task one run at a time. Triggers during a run are remembered as one
 * more run, however many they were, and get the completion of the whole.
 */
export function runOneAtATime(
  task: () => Promise<unknown> | unknown,
  onError: (error: unknown) => void,
  { joinSameTurn = false }: RunOptions = {},
): () => Promise<void> {
  let running: Promise<void> | null = null;
  let oneMore = false;

  async function run(): Promise<void> {
    if (joinSameTurn) await new Promise((nextTurn) => setTimeout(nextTurn));
    do {
      oneMore = false;
      try {
        await task();
      } catch (error) {
        onError(error);
      }
    } while (oneMore);
    running = null;
  }

  return () => {
    if (running) oneMore = true;
    else running = run();
    return running;
  };
}
