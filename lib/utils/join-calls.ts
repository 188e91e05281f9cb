/** While a call is under way, another one with the same arguments gets its answer in place of one of its own. */
export function joinCalls<Args extends string[], Answer>(ask: (...args: Args) => Promise<Answer>) {
  const running = new Map<string, Promise<Answer>>();
  return (...args: Args): Promise<Answer> => {
    const name = args.join(' ');
    const begun = running.get(name) ?? ask(...args).finally(() => running.delete(name));
    running.set(name, begun);
    return begun;
  };
}
