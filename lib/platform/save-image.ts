import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';

/** refused: the person does not let this app add pictures; the system's settings can change that. */
export type SaveAnswer = 'saved' | 'refused' | 'failed';

export interface ImageAddress {
  uri: string;
  /** Request headers that a private photo needs (`mealImageSource`). */
  headers?: Record<string, string>;
}

/** API level of Android 11. Earlier versions require a permission before an app may add a picture. */
const FREE_TO_ADD = 30;

/** Downloads a picture into the phone's photo library, under this name. */
export async function saveImage({ uri, headers = {} }: ImageAddress, name: string): Promise<SaveAnswer> {
  try {
    const { Asset, requestPermissionsAsync } = await import('expo-media-library');
    if (Number(Platform.Version) < FREE_TO_ADD && !(await requestPermissionsAsync(true)).granted) {
      return 'refused';
    }
    const file = new File(Paths.cache, name);
    await File.downloadFileAsync(uri, file, { headers, idempotent: true });
    await Asset.create(file.uri);
    return 'saved';
  } catch {
    return 'failed';
  }
}
