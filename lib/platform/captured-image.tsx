import { Image, type ImageStyle, type StyleProp } from 'react-native';

import { useLoadingPhoto } from './loading-photos';
import type { ImageAddress } from './save-image';

export interface CapturedImageProps {
  /** Must be the same object for as long as the photo is shown. */
  source: ImageAddress;
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
  onError?: (event: { error: string }) => void;
}

/**
 * A photo in a view that `captureView` turns into a picture. The photo is cropped to fill its frame. `expo-image` does
 * not work here: it keeps photos in graphics memory, from where Android cannot draw them into a file.
 */
export function CapturedImage({ source, onError, ...props }: CapturedImageProps) {
  const settled = useLoadingPhoto(source);
  return (
    <Image
      {...props}
      source={source}
      resizeMode="cover"
      fadeDuration={0}
      onLoad={settled}
      onError={({ nativeEvent }) => {
        onError?.({ error: String(nativeEvent.error) });
        settled();
      }}
    />
  );
}
