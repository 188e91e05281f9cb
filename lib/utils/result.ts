/**
 * The answer of a service, in place of an exception. `error` is for the log, unless the service says that it
 * is a text for the user.
 */
export type Result<T> = { success: true; data: T } | Failure;

/** The same without data. */
export type Done = { success: true } | Failure;

interface Failure {
  success: false;
  error: string;
}

/** The row of one day. `empty` tells a day without one from a failed read. */
export type DayResult<T> = { success: true; data: T } | (Failure & { empty?: true });
