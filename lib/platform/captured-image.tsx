import { Image, type ImageStyle, type StyleProp } from 'react-native';

import { useLoadingPhoto } from './loading-photos';
import type { ImageAddress } from './save-image';

export interface CapturedImageProps {
  /** The same object for as long as the photo is shown. */
  source: ImageAddress;
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
  onError?: (event: { error: string }) => void;
}

/**
 * A photo in a view that becomes a picture (`captureView`), cropped to cover. `expo-image` keeps its photos
 * in graphics memory, and Android cannot draw them into a file from there.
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
