/** Replies of which the user has already read what is wrong. The reply itself stays as the server or its failure told it. */
const explained = new WeakSet<object>();

export const markExplained = (reply: object): void => void explained.add(reply);

export const isExplained = (reply: object): boolean => explained.has(reply);
