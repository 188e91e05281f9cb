/**
 * Returns a function that shares its answers: while a call is running, further calls with the same arguments get the
 * same answer.
 */
export function joinCalls<Args extends string[], Answer>(ask: (...args: Args) => Promise<Answer>) {
  const running = new Map<string, Promise<Answer>>();
  return (...args: Args): Promise<Answer> => {
    const name = args.join(' ');
    const begun = running.get(name) ?? ask(...args).finally(() => running.delete(name));
    running.set(name, begun);
    return begun;
  };
}
