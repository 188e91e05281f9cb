import { Image, type ImageErrorEventData, type ImageProps } from 'expo-image';
import { useState } from 'react';

import { mealImageSource } from '@/lib/http/meal-images';
import { CapturedImage } from '@/lib/platform/captured-image';

interface Props extends Omit<ImageProps, 'source'> {
  /** The photo's path in the private bucket `food-images`. */
  path: string;
  /** True inside a view that `captureView` turns into a picture. The photo is then always cropped to fill its area. */
  captured?: boolean;
}

/** A private photo. Without an `alt` text it counts as decoration. */
export function AuthImage(props: Props) {
  return <Photo key={props.path} {...props} />;
}

function Photo({ path, captured, alt, onError, ...props }: Props) {
  // The source object is kept while the photo is shown, since a new one makes the browser fetch the photo again.
  const [source, setSource] = useState(() => mealImageSource(path));
  const renew = (event: ImageErrorEventData) => {
    const fresh = mealImageSource(path);
    // Tries again only if the access token has been renewed since the source was made.
    if (fresh.headers.Authorization !== source.headers.Authorization) setSource(fresh);
    else onError?.(event);
  };
  if (captured) {
    return <CapturedImage accessibilityLabel={alt} style={props.style} source={source} onError={renew} />;
  }
  return (
    <Image
      // `expo-image` passes this label on in both builds, but `alt` in only one of them. Screen readers would read out
      // the address of an image without a label.
      accessibilityLabel={alt ?? ''}
      contentFit="cover"
      transition={150}
      {...props}
      source={source}
      onError={renew}
    />
  );
}
