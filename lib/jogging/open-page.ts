let pages = 0;

/** Called by the jogging page when it opens. The returned function has to be called when the page closes. */
export function noteJoggingPage(): () => void {
  pages++;
  return () => void pages--;
}

/** Whether a jogging page is open, even behind another page. A second one would start another run. */
export const isJoggingOpen = (): boolean => pages > 0;
