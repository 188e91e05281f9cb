const LONGEST_MS = 5_000;

/**
 * Reloads the page if the site has a newer version, because the scripts that this version still has to load may be
 * gone. The new page runs the site's current scripts, so it does not reload again.
 */
export async function reloadIfOutdated(): Promise<boolean> {
  try {
    const answer = await fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(LONGEST_MS) });
    const page = await answer.text();
    const running = [...document.querySelectorAll('body > script[src]')];
    if (running.every((script) => page.includes(script.getAttribute('src') ?? ''))) return false;
  } catch {
    // Without a network the page could not be loaded again.
    return false;
  }
  location.reload();
  // The promise stays pending until the browser has left the page.
  return new Promise(() => {});
}
