/** Those who want to hear of something that the state store doesn't hold. */
export function listeners() {
  const listening = new Set<() => void>();
  return {
    /** Gives the way to stop listening. */
    listen(listener: () => void): () => void {
      listening.add(listener);
      return () => void listening.delete(listener);
    },
    tell(): void {
      // Some stop listening, or begin, because of what they hear.
      for (const listener of [...listening]) listener();
    },
  };
}
