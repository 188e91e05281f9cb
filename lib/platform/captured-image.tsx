import { Image, type ImageStyle, type StyleProp } from 'react-native';

import { useLoadingPhoto } from './loading-photos';

export interface CapturedImageProps {
  /** The same object for as long as the photo is shown. */
  source: { uri: string; headers?: Record<string, string> };
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
  onError?: (event: { error: string }) => void;
}

/**
 * A photo in a view that becomes a picture (`captureView`), cropped to cover. `expo-image` keeps its pixels
 * in graphics memory, from where Android cannot draw them into a file.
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
