/** Lets the space key press checkboxes and the like. Only browsers need it. */
export function enableSpaceKey(): void {}
