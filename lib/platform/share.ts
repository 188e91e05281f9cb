import { Share } from 'react-native';

/** Hands a text to an app that the person chooses. False when no choice could be shown. */
export async function shareText({ title, text }: { title: string; text: string }): Promise<boolean> {
  try {
    await Share.share({ title, message: text }, { dialogTitle: title });
    return true;
  } catch {
    return false;
  }
}

/** The same for a picture of `captureView`. */
export async function shareImage(uri: string): Promise<boolean> {
  try {
    const { shareAsync } = await import('expo-sharing');
    await shareAsync(uri);
    return true;
  } catch {
    return false;
  }
}
