/** Always false on the phone, where all code is installed with the app. */
export const reloadIfOutdated = async (): Promise<boolean> => false;
