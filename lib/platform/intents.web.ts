/** A browser has no such screens. */
export async function sendIntent(): Promise<boolean> {
  return false;
}
