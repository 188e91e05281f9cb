import * as Linking from 'expo-linking';

/** Opens an address with the system. False when nothing on the device can. */
export async function openUrl(url: string): Promise<boolean> {
  try {
    return await Linking.openURL(url);
  } catch {
    return false;
  }
}

/** The system's settings page of this app (permissions). */
export async function openAppSettings(): Promise<boolean> {
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}

/** On the phone the router asks `+native-intent` where a link leads. */
export const getLaunchLink = (): string | null => null;
