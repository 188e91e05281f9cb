/*
 * The browser's back button closes the window above a page, like the back button of the phone. Not every browser lets a
 * page cancel the step back. So this module returns to the entry that the user has left, and hides both steps from the
 * router. In a browser without the Navigation API the button keeps its usual effect.
 */

const navigation = typeof window === 'undefined' ? undefined : window.navigation;

/** Functions that close the open windows, the topmost last. */
const closers: (() => void)[] = [];

/** Marks a history entry that only keeps the user on the site. */
const FLOOR = 'leavesSite';

/** Must be called before the router starts: the listener that was added first gets the history's events first. */
export function enableBrowserBack(): void {
  if (!navigation) return;
  /** Key of the history entry that the user has left although a window was open there. */
  let left: string | undefined;
  let returning = false;

  navigation.addEventListener('navigate', ({ navigationType, userInitiated }) => {
    const leaves = navigationType === 'traverse' && userInitiated && closers.length > 0;
    left = leaves ? navigation.currentEntry?.key : undefined;
  });

  const onPopState = async (event: PopStateEvent) => {
    if (returning) return event.stopImmediatePropagation();
    if (left) {
      event.stopImmediatePropagation();
      returning = true;
      // The promise rejects when another step follows at once.
      await navigation.traverseTo(left).finished?.catch(() => {});
      returning = false;
      closers.at(-1)?.();
    } else if (event.state?.[FLOOR]) {
      event.stopImmediatePropagation();
      history.back();
    }
  };
  window.addEventListener('popstate', (event) => void onPopState(event));
  // A user who left the site and returns by the forward button lands on the marked entry. From then on it is an
  // ordinary entry.
  window.addEventListener('pageshow', () => {
    if (history.state?.[FLOOR]) history.replaceState({ ...history.state, [FLOOR]: undefined }, '');
  });
}

/** Until the returned function is called, the back button calls `close`, unless a newer window is open. */
export function onBrowserBack(close: () => void): () => void {
  closers.push(close);
  keepOnSite();
  return () => void closers.splice(closers.indexOf(close), 1);
}

/**
 * On the first page the back button would leave the site and close the app. This function adds an entry below the page,
 * which the button reaches first.
 */
function keepOnSite(): void {
  const at = navigation?.currentEntry;
  if (!at || navigation.entries()[at.index - 1]?.sameDocument) return;
  const state: unknown = history.state;
  history.replaceState({ ...history.state, [FLOOR]: true }, '');
  history.pushState(state, '');
}
