/**
 * Replies whose problem was already explained to the user, for example by a toast. They are kept here so that the reply
 * itself stays unchanged.
 */
const explained = new WeakSet<object>();

export const markExplained = (reply: object): void => void explained.add(reply);

export const isExplained = (reply: object): boolean => explained.has(reply);
