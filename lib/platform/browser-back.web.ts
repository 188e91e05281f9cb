/*
 * The browser's back button closes what lies over a page, as the phone's does. Not every browser lets a page keep
 * its user from leaving an entry of the history. So this returns to that entry, and the router hears of neither
 * step. A browser without the Navigation API goes its own way.
 */

const navigation = typeof window === 'undefined' ? undefined : window.navigation;

/** What the button closes, the topmost last. */
const closers: (() => void)[] = [];

/** Marks an entry that only keeps the user on the site. */
const FLOOR = 'leavesSite';

/** Must be called before the router starts: events of the history come in the order of their listeners. */
export function enableBrowserBack(): void {
  if (!navigation) return;
  /** The entry that the user has left although something was open there. */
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
      // It fails when the next step comes at once.
      await navigation.traverseTo(left).finished?.catch(() => {});
      returning = false;
      closers.at(-1)?.();
    } else if (event.state?.[FLOOR]) {
      event.stopImmediatePropagation();
      history.back();
    }
  };
  window.addEventListener('popstate', (event) => void onPopState(event));
  // Who left the site over the mark and comes back forward lands on it, and goes on from there.
  window.addEventListener('pageshow', () => {
    if (history.state?.[FLOOR]) history.replaceState({ ...history.state, [FLOOR]: undefined }, '');
  });
}

/** Until the returned function is called, the back button calls `close`, unless something newer is open. */
export function onBrowserBack(close: () => void): () => void {
  closers.push(close);
  keepOnSite();
  return () => void closers.splice(closers.indexOf(close), 1);
}

/**
 * On the first page the button would leave the site and take the app with it. This puts an entry below the page,
 * which the button reaches first.
 */
function keepOnSite(): void {
  const at = navigation?.currentEntry;
  if (!at || navigation.entries()[at.index - 1]?.sameDocument) return;
  const state: unknown = history.state;
  history.replaceState({ ...history.state, [FLOOR]: true }, '');
  history.pushState(state, '');
}
