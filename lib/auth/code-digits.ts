export const CODE_LENGTH = 6;

/**
 * The code in what a field holds after it was typed in, pasted or filled: "123-456" or a whole message.
 * A whole code pasted behind `before`, which the field held so far, takes its place.
 */
export function codeDigits(text: string, before = ''): string {
  const digits = text.replace(/\D/g, '');
  const added = digits.startsWith(before) ? digits.slice(before.length) : '';
  return (added.length >= CODE_LENGTH ? added : digits).slice(0, CODE_LENGTH);
}
