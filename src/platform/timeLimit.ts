/** The result, or null when it fails or takes too long. The work itself goes on. */
export function withinTimeLimit<T>(pending: Promise<T>, limitMs: number): Promise<T | null> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(null), limitMs);
    const settle = (value: T | null) => {
      clearTimeout(timer);
      resolve(value);
    };
    pending.then(settle, () => settle(null));
  });
}
