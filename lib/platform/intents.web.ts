/** A browser cannot open screens of the system. */
export async function sendIntent(): Promise<boolean> {
  return false;
}
