/** Calls back when another tab of the browser has changed a key of the store. A phone has no tabs. */
export const onOtherTab = (_key: string, _listener: () => void): void => {};
