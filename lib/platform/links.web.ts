export async function openUrl(url: string): Promise<boolean> {
  // Without "noopener" the opened page could steer this one; with it the browser does not say whether it opened.
  if (/^(mailto|tel|sms):/i.test(url)) window.location.href = url;
  else window.open(url, '_blank', 'noopener,noreferrer');
  return true;
}

/** A page cannot open the browser's settings. */
export async function openAppSettings(): Promise<boolean> {
  return false;
}
