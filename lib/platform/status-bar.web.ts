/** A page has no status bar. */
export const lightStatusBar = (): (() => void) => () => {};
