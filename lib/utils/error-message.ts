/** The text of a caught value, for the log. */
export const errorMessage = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);
