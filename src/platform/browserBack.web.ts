/** What the browser's back button closes, the newest last. */
const open: (() => void)[] = [];

/** Until when a step through the history is taken for the app's own: the navigation takes one after each way back. */
let ownStepUntil = 0;
let steppingForward = false;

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
  const go = window.history.go.bind(window.history);
  window.history.go = (steps) => {
    ownStepUntil = Date.now() + 1000;
    go(steps);
  };
  window.addEventListener('popstate', (event) => {
    if (removingSpare) {
      removingSpare = false;
      event.stopImmediatePropagation();
    } else if (steppingForward) {
      steppingForward = false;
      event.stopImmediatePropagation();
      open.at(-1)?.();
    } else if (Date.now() < ownStepUntil) {
      ownStepUntil = 0;
    } else if (open.length > 0) {
      steppingForward = true;
      event.stopImmediatePropagation();
      window.history.forward();
    }
    removeSpareEntrySoon();
  });
}

/** The browser's back button calls `close` in place of leaving the screen. Gives the routine that ends this. */
export function onBrowserBack(close: () => void): () => void {
  open.push(close);
  addSpareEntry();
  return () => {
    open.splice(open.lastIndexOf(close), 1);
    removeSpareEntrySoon();
  };
}

/** On the app's first screen the browser would leave the page, and tell nobody. */
function addSpareEntry(): void {
  const { navigation, history } = window;
  if (!navigation || navigation.canGoBack) return;
  // The navigation knows its entries by their state, and takes both for the same screen.
  history.pushState(history.state, '');
  spareEntry = navigation.currentEntry?.key ?? null;
}

/** Not at once: the button that closed the dialog may be opening a screen. Then it goes after the way back. */
function removeSpareEntrySoon(): void {
  if (!spareEntry) return;
  setTimeout(() => {
    if (open.length > 0 || !spareEntry || window.navigation.currentEntry?.key !== spareEntry)
      return;
    spareEntry = null;
    removingSpare = true;
    window.history.back();
  }, 300);
}
