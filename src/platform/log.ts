const words = (what: string, error: unknown): unknown[] =>
  error === undefined ? [what] : [`${what}:`, error];

export const logFailure = (what: string, error?: unknown): void =>
  console.error(...words(what, error));

/** For what went wrong without holding anybody up. */
export const logWarning = (what: string, error?: unknown): void =>
  console.warn(...words(what, error));
