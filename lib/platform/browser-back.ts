/** Does nothing on the phone, where the system tells its windows about the back button. */
export function enableBrowserBack(): void {}
