import { Share } from 'react-native';

/** Hands a text to an app that the user chooses. Resolves to false when the choice of apps could not be shown. */
export async function shareText({ title, text }: { title: string; text: string }): Promise<boolean> {
  try {
    await Share.share({ title, message: text }, { dialogTitle: title });
    return true;
  } catch {
    return false;
  }
}

/** Shares a picture of `captureView` in the same way. */
export async function shareImage(uri: string): Promise<boolean> {
  try {
    const { shareAsync } = await import('expo-sharing');
    await shareAsync(uri);
    return true;
  } catch {
    return false;
  }
}
