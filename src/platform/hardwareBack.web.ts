interface Listener {
  goBack: () => void;
  /** Whether this press is for it; else an older one takes it. */
  wants: () => boolean;
}

/** Who takes the browser's back button, the newest last. */
const listeners: Listener[] = [];

/** A browser has no hardware back button; its own does the same. */
export function onHardwareBack(goBack: () => void, wants = () => true): () => void {
  const listener = { goBack, wants };
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
}

/** How often the button can be pressed without a touch of the page in between; the next press leaves it. */
const RESERVE = 20;

const placeOf = (state: unknown): number => (state as { place?: number } | null)?.place ?? 0;

/**
 * The history holds no screens: its entries are a reserve, and each press of the back button takes one. The
 * browser has gone back before it says so, so nothing is undone, which would swallow a press that comes
 * meanwhile. A touch fills the reserve again; browsers pass over entries that a page adds by itself.
 *
 * `leaveScreen` says whether there was a screen to leave. Runs before the navigation starts to listen.
 */
export function followBrowserBack(leaveScreen: () => boolean): void {
  const { history } = window;
  const go = history.go.bind(history);
  const push = history.pushState.bind(history);
  const replace = history.replaceState.bind(history);
  let place = placeOf(history.state);

  const fill = () => {
    while (place < RESERVE) {
      place += 1;
      push({ place }, '');
    }
  };
  const goBack = () => {
    const listener = listeners.findLast(({ wants }) => wants());
    if (listener) listener.goBack();
    // Out of the page by way of its first entry. Where nothing lies before that, the next press closes it.
    else if (!leaveScreen()) go(-place || -1);
  };

  window.addEventListener('click', fill, true);
  window.addEventListener('popstate', (event) => {
    event.stopImmediatePropagation();
    const left = place;
    place = placeOf(event.state);
    if (place < left) goBack();
  });

  // The navigation would keep an entry for each screen, and take steps of its own through them.
  history.replaceState = (state, ...rest) => replace({ ...state, place }, ...rest);
  history.pushState = history.replaceState;
  history.go = () => {};
}

/** A page can't close itself. */
export const canLeaveApp = false;
export const leaveApp = (): void => {};
