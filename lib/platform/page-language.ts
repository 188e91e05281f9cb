/** Does nothing on the phone, where screen readers use the system's language. */
export function setPageLanguage(_language: string): void {}
