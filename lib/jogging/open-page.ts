let pages = 0;

/** Called by the page for jogging when it opens. Returns what it calls when it closes. */
export function noteJoggingPage(): () => void {
  pages++;
  return () => void pages--;
}

/** Also beneath another page. A second one would begin another run over the first. */
export const isJoggingOpen = (): boolean => pages > 0;
