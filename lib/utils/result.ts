/**
 * How services answer: never by an exception. `error` is for the log, unless the service says that
 * it is a text for the user.
 */
export type Result<T> = { success: true; data: T } | Failure;

/** The answer of a service that has nothing to hand over. */
export type Done = { success: true } | Failure;

interface Failure {
  success: false;
  error: string;
}
