export const CODE_LENGTH = 6;

/** The code in what was typed, pasted or filled in: "123-456" or a whole message. */
export const codeDigits = (text: string): string => text.replace(/\D/g, '').slice(0, CODE_LENGTH);
