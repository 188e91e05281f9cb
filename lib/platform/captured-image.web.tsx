import { Image } from 'expo-image';

import type { CapturedImageProps } from './captured-image';
import { useLoadingPhoto } from './loading-photos';

/** React Native's own image view sends no headers in a browser. */
export function CapturedImage({ source, onError, ...props }: CapturedImageProps) {
  const settled = useLoadingPhoto(source);
  return (
    <Image
      {...props}
      source={source}
      contentFit="cover"
      loading="eager"
      onLoad={settled}
      onError={(event) => {
        onError?.(event);
        settled();
      }}
    />
  );
}
