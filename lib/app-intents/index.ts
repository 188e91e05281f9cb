/** Rewrites a link that the system hands to the app into a route of ours. */
export function redirectSystemPath({ path }: { path: string; initial: boolean }): string {
  return path;
}
