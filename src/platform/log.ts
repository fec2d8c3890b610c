const line = (what: string, error: unknown): string => {
  if (error === undefined) return what;
  return `${what}: ${error instanceof Error && error.message ? error.message : error}`;
};

export const logFailure = (what: string, error?: unknown): void => console.error(line(what, error));

/** For what went wrong without holding anybody up. */
export const logWarning = (what: string, error: unknown): void => console.warn(line(what, error));

/* The same for whoever is given the error later: `save().catch(logs('Could not save'))`. */
export const logs = (what: string) => (error: unknown) => logFailure(what, error);
export const warns = (what: string) => (error: unknown) => logWarning(what, error);
