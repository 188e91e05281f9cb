/** A thought may still be arriving, and so may the mark that opens it. */
const THOUGHTS = /<think>[^]*?(?:<\/think>|$)|<t?h?i?n?k?$/gi;

/**
 * A reply without what the model has told itself on the way. A thought that never ends has no answer behind it: then
 * only what stands before it is left.
 */
export function withoutThoughts(reply: string): string {
  const answer = reply.replace(THOUGHTS, '');
  return answer === reply ? reply : answer.trimStart();
}
