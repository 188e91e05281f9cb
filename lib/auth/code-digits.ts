export const CODE_LENGTH = 6;

/**
 * Extracts the code from a field's text, whether typed, pasted or filled in: "123-456", or a whole message.
 * `before` is the field's old text. A complete code that is pasted after it replaces it.
 */
export function codeDigits(text: string, before = ''): string {
  const digits = text.replace(/\D/g, '');
  const added = digits.startsWith(before) ? digits.slice(before.length) : '';
  return (added.length >= CODE_LENGTH ? added : digits).slice(0, CODE_LENGTH);
}
