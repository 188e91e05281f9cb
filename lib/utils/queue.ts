/**
 * Returns a function that runs tasks one after the other and resolves to the result of each. A failed task does not
 * keep the next one from running.
 */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => T | Promise<T>): Promise<T> => {
    const answer = last.then(task);
    last = answer.catch(() => {});
    return answer;
  };
}
