/** On the phone the code comes with the app, so it always fits together. */
export const reloadIfOutdated = async (): Promise<boolean> => false;
