/** Letters and digits for the names of files. */
export const randomLetters = (count: number): string =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');
