interface Listener {
  goBack: () => void;
  /** Whether this press is for it; else the browser goes back by itself. */
  wants: () => boolean;
}

/** Who takes the browser's back button, the newest last. */
const listeners: Listener[] = [];

/** Where in the history the app is. Each entry keeps its place, which tells a step back from one forward. */
let place = 0;
/** Until when a step through the history is taken for the app's own: the navigation takes one after each way back. */
let ownStepUntil = 0;
let returning = false;

/** Names the history entry that was added to an app that had only one; see `addSpareEntry`. */
let spareEntry: string | null = null;
let removingSpare = false;

/**
 * Runs before the navigation starts to listen: the window tells its listeners in their order. The browser
 * has gone back by then, so it is sent forward again, and the navigation hears of neither step. An entry of
 * its own for each dialog would have to be taken out when a button closes the dialog, just while the
 * navigation goes elsewhere.
 */
export function followBrowserBack(): void {
  const go = numberEntries();
  window.addEventListener('popstate', (event) => {
    const left = place;
    const reached = placeOf(event.state) ?? left - 1;
    if (returning) {
      event.stopImmediatePropagation();
      if (reached !== left) return go(left - reached);
      returning = false;
      listeners.at(-1)?.goBack();
    } else if (removingSpare) {
      removingSpare = false;
      place = reached;
      event.stopImmediatePropagation();
    } else if (Date.now() < ownStepUntil) {
      ownStepUntil = 0;
      place = reached;
    } else if (reached < left && listeners.at(-1)?.wants()) {
      returning = true;
      event.stopImmediatePropagation();
      go(left - reached);
    } else {
      place = reached;
    }
    settleSpareEntrySoon();
  });
}

const placeOf = (state: unknown): number | undefined => (state as { place?: number } | null)?.place;

/** Gives the way through the history that doesn't count as a step of the navigation. */
function numberEntries(): (steps: number) => void {
  const { history } = window;
  const go = history.go.bind(history);
  const push = history.pushState.bind(history);
  const replace = history.replaceState.bind(history);
  place = placeOf(history.state) ?? 0;
  history.go = (steps) => {
    ownStepUntil = Date.now() + 1000;
    go(steps);
  };
  history.pushState = (state, ...rest) => {
    push({ ...state, place: place + 1 }, ...rest);
    place += 1;
  };
  history.replaceState = (state, ...rest) => replace({ ...state, place }, ...rest);
  return go;
}

/**
 * The browser's back button calls `goBack` in place of leaving the screen, as long as nobody newer listens.
 * Gives the routine that ends this.
 */
export function onBrowserBack(goBack: () => void, wants = () => true): () => void {
  const listener = { goBack, wants };
  listeners.push(listener);
  addSpareEntry();
  return () => {
    listeners.splice(listeners.indexOf(listener), 1);
    settleSpareEntrySoon();
  };
}

/** On the page's first entry the browser would leave it, and tell nobody. */
function addSpareEntry(): void {
  const { navigation, history } = window;
  if (!navigation?.currentEntry || !listeners.at(-1)?.wants()) return;
  if (navigation.entries()[navigation.currentEntry.index - 1]?.sameDocument) return;
  // The navigation knows its entries by their state, and takes both for the same screen.
  history.pushState(history.state, '');
  spareEntry = navigation.currentEntry?.key ?? null;
}

/**
 * Not at once: the button that closed the dialog may be opening a screen, and the spare entry then goes after
 * the way back. A way back may also have ended at the first entry.
 */
function settleSpareEntrySoon(): void {
  setTimeout(() => {
    if (listeners.length > 0) return addSpareEntry();
    if (!spareEntry || window.navigation.currentEntry?.key !== spareEntry) return;
    spareEntry = null;
    removingSpare = true;
    window.history.back();
  }, 300);
}
