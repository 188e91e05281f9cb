/** Runs tasks one after the other, and gives the answer of each. A failed one does not keep the next from running. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => T | Promise<T>): Promise<T> => {
    const answer = last.then(task);
    last = answer.catch(() => {});
    return answer;
  };
}
