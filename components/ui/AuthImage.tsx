import { Image, type ImageErrorEventData, type ImageProps } from 'expo-image';
import { useState } from 'react';

import { mealImageSource } from '@/lib/http/meal-images';
import { CapturedImage } from '@/lib/platform/captured-image';

interface Props extends Omit<ImageProps, 'source'> {
  /** Where the photo lies in the private bucket `food-images`. */
  path: string;
  /** Set it in a view that becomes a picture (`captureView`). The photo is then cropped to cover. */
  captured?: boolean;
}

/** A private photo. Without an `alt` text it counts as decoration. */
export function AuthImage(props: Props) {
  return <Photo key={props.path} {...props} />;
}

function Photo({ path, captured, alt, onError, ...props }: Props) {
  // Kept for as long as the photo is shown: a new source object makes the browser fetch it again.
  const [source, setSource] = useState(() => mealImageSource(path));
  const renew = (event: ImageErrorEventData) => {
    const fresh = mealImageSource(path);
    // The token may have been renewed since.
    if (fresh.headers.Authorization !== source.headers.Authorization) setSource(fresh);
    else onError?.(event);
  };
  if (captured) {
    return <CapturedImage accessibilityLabel={alt} style={props.style} source={source} onError={renew} />;
  }
  return (
    <Image
      // The image view passes this one on in both builds, and `alt` in one. An image without any would be read out by
      // its address.
      accessibilityLabel={alt ?? ''}
      contentFit="cover"
      transition={150}
      {...props}
      source={source}
      onError={renew}
    />
  );
}
