/**
 * The result of a service, which returns failures instead of throwing them. `error` is for the log, unless the service
 * says that it is a text for the user.
 */
export type Result<T> = { success: true; data: T } | Failure;

/** A result without data. */
export type Done = { success: true } | Failure;

interface Failure {
  success: false;
  error: string;
}

/** The result of reading the row of one day. `empty` means that the day has no row, and not that the read failed. */
export type DayResult<T> = { success: true; data: T } | (Failure & { empty?: true });
