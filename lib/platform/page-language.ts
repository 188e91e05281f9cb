/** On the phone screen readers go by the system's language. */
export function setPageLanguage(_language: string): void {}
