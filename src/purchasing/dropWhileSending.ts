/**
 * Purchases and returns have no id by which the service could tell a repeated one. The user may leave a
 * screen while one is on its way and press again on the next: whatever is sent by then is dropped.
 */
export function dropWhileSending(): (send: () => Promise<unknown>) => void {
  let sending = false;
  return (send) => {
    if (sending) return;
    sending = true;
    void send().finally(() => {
      sending = false;
    });
  };
}
