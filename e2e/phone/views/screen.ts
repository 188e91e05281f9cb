/** The screen of a common phone, in points. */
export const SCREEN = { width: 411, height: 891, scale: 2.625, fontScale: 1 };
/** The space that the status bar and the navigation bar take, in points. */
export const INSETS = { top: 24, right: 0, bottom: 24, left: 0 };
export const KEYBOARD_HEIGHT = 300;
