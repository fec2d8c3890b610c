/** Starts this tab's app again when another tab changes the kept item. */
export function restartWhenAnotherTabChanges(secureItem: string): void {
  window.addEventListener('storage', ({ key }) => {
    if (key === secureItem) window.location.reload();
  });
}
