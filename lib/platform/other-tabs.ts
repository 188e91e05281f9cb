/** Calls the listener when another browser tab has changed this local key. Does nothing on the phone. */
export const onOtherTab = (_key: string, _listener: () => void): void => {};
