/** A common phone's, in points. */
export const SCREEN = { width: 411, height: 891, scale: 2.625, fontScale: 1 };
/** What the status bar and the navigation bar take of it. */
export const INSETS = { top: 24, right: 0, bottom: 24, left: 0 };
export const KEYBOARD_HEIGHT = 300;
