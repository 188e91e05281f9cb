const LONGEST_MS = 5_000;

/**
 * Starts the app anew if the site has another version by now: the scripts that this one would still load may be
 * gone. As the new page then runs what the site has, this cannot happen over and over.
 */
export async function reloadIfOutdated(): Promise<boolean> {
  try {
    const answer = await fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(LONGEST_MS) });
    const page = await answer.text();
    const running = [...document.querySelectorAll('body > script[src]')];
    if (running.every((script) => page.includes(script.getAttribute('src') ?? ''))) return false;
  } catch {
    // Without a network there is nothing to start from.
    return false;
  }
  location.reload();
  // Until the page goes.
  return new Promise(() => {});
}
