/** The marks may have attributes. A thought may still be arriving, and so may the mark that opens it. */
const THOUGHTS = /<think[^]*?(?:<\/think\s*>|$)|<t?h?i?n?k?$/gi;
/** Some models get the opening mark with the question, so that their answer has only the closing one. */
const UNOPENED = /^[^]*<\/think\s*>/i;

/**
 * A reply without what the model has told itself on the way. A thought that never ends has no answer behind it: then
 * only what stands before it is left.
 */
export function withoutThoughts(reply: string): string {
  const answer = reply.replace(THOUGHTS, '').replace(UNOPENED, '');
  return answer === reply ? reply : answer.trimStart();
}
