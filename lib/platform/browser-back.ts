/** On the phone the system tells its windows about the back button. */
export function enableBrowserBack(): void {}
