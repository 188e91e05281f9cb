import { Share } from 'react-native';

/**
 * - opened: the system's sheet was shown; Android does not tell what became of it
 * - cancelled: the sheet was closed without a choice, where the system tells
 * - unavailable: nothing here to share with; a picture can still be saved (`saveImage`)
 */
export type ShareAnswer = 'opened' | 'cancelled' | 'unavailable' | 'failed';

/** Hands a text, links and all, to an app of the person's choice. */
export async function shareText({ title, text }: { title: string; text: string }): Promise<ShareAnswer> {
  try {
    await Share.share({ title, message: text }, { dialogTitle: title });
    return 'opened';
  } catch {
    return 'failed';
  }
}

/** Hands over a file of this app, such as a picture of `captureView`. */
export async function shareFile(uri: string): Promise<ShareAnswer> {
  try {
    const { shareAsync } = await import('expo-sharing');
    await shareAsync(uri);
    return 'opened';
  } catch {
    return 'failed';
  }
}
