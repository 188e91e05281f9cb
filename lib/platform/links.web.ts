export async function openUrl(url: string): Promise<boolean> {
  // With "noopener" the new page cannot control this one, but the browser does not tell whether it opened.
  if (/^(mailto|tel|sms):/i.test(url)) window.location.href = url;
  else window.open(url, '_blank', 'noopener,noreferrer');
  return true;
}

/** A page cannot open the browser's settings. */
export async function openAppSettings(): Promise<boolean> {
  return false;
}

/** The path with which the app was opened. */
export const getLaunchLink = (): string | null => window.location.pathname;
