import * as Linking from 'expo-linking';

/** Opens an address with the system. Resolves to false when no app on the device can open it. */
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

/** Always null on the phone, where `+native-intent` tells the router where a link leads. */
export const getLaunchLink = (): string | null => null;
