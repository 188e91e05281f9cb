/**
 * A model's thoughts between <think> tags, which may have attributes. While the reply is arriving, the closing tag may
 * be missing and the opening tag may be incomplete.
 */
const THOUGHTS = /<think[^]*?(?:<\/think\s*>|$)|<t?h?i?n?k?$/gi;
/** Some models get the opening tag with the question, so that their reply has only the closing tag. */
const UNOPENED = /^[^]*<\/think\s*>/i;

/** Removes the model's thoughts from a reply. If a thought never ends, only the text before it is left. */
export function withoutThoughts(reply: string): string {
  const answer = reply.replace(THOUGHTS, '').replace(UNOPENED, '');
  return answer === reply ? reply : answer.trimStart();
}
