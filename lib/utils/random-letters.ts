/** Random lower-case letters and digits for file names and ids. */
export const randomLetters = (count: number): string =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');
