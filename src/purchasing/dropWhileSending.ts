/**
 * Purchases and returns have no id by which the service could tell a repeated one. The user may leave a
 * screen while one is on its way and press again on the next: whatever is sent by then is dropped.
 * `settled` ends that early, for senders that have more to do once they know the outcome.
 */
export function dropWhileSending(): (send: (settled: () => void) => Promise<unknown>) => void {
  let current: symbol | null = null;
  return (send) => {
    if (current) return;
    const mine = Symbol('send');
    current = mine;
    const settled = () => {
      if (current === mine) current = null;
    };
    void send(settled).finally(settled);
  };
}
