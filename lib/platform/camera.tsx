import type { CameraView as PackageView } from 'expo-camera';
import { lazy, Suspense, useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import type { Picture } from './picture-editing';

/** "unavailable": there is no camera, or the user refused it. In the browser, another app may also be using it. */
export type CameraState = 'ready' | 'unavailable';

export interface TakenPicture extends Picture {
  /**
   * Whether the phone was held sideways. Android turns such a picture upright, so it is wider than high although the
   * preview was not.
   */
  sideways?: boolean;
}

export interface CameraHandle {
  /**
   * Takes a picture without a shutter sound. Fails until the camera is ready, during another picture, and
   * when the view is unmounted meanwhile.
   */
  takePicture(): Promise<Result<TakenPicture>>;
}

export interface CameraPreviewProps {
  ref?: Ref<CameraHandle>;
  onState?: (state: CameraState) => void;
  style?: StyleProp<ViewStyle>;
}

const CameraView = lazy(async () => ({ default: (await import('expo-camera')).CameraView }));

/** Width and height in landscape, like the sensor. Larger pictures take longer, and the app needs only 800 pixels. */
const PICTURE_SIZE = '2592x1944';

/**
 * The preview of the back camera. It fills its frame and may be cut off at the sides. The camera runs while this view
 * is mounted and the app is in the foreground. Mount it only after `permissions` has granted the camera, and only one
 * at a time: on Android the first one to unmount turns the camera off for all.
 */
export function CameraPreview({ ref, onState, style }: CameraPreviewProps) {
  const view = useRef<PackageView>(null);
  const ready = useRef(false);
  const giveUp = useRef<() => void>(null);
  useEffect(() => () => giveUp.current?.(), []);

  const takePicture = async (): Promise<Result<TakenPicture>> => {
    // The package's promise never settles before the camera is ready, nor after its view was unmounted.
    if (!view.current || !ready.current || giveUp.current) {
      return { success: false, error: 'the camera is not ready' };
    }
    const closed = new Promise<undefined>((resolve) => {
      giveUp.current = () => resolve(undefined);
    });
    try {
      const taken = view.current.takePictureAsync({ quality: 0.8, shutterSound: false });
      const picture = await Promise.race([taken, closed]);
      if (!picture) return { success: false, error: 'the camera was closed' };
      const { uri, width, height } = picture;
      return { success: true, data: { uri, width, height, ...(width > height && { sideways: true }) } };
    } catch (error) {
      return { success: false, error: errorMessage(error) };
    } finally {
      giveUp.current = null;
    }
  };
  useImperativeHandle(ref, () => ({ takePicture }));

  return (
    <Suspense fallback={null}>
      <CameraView
        ref={view}
        pictureSize={PICTURE_SIZE}
        // The package's white flash would stay over the whole app if this view were unmounted during it.
        animateShutter={false}
        onCameraReady={() => {
          ready.current = true;
          onState?.('ready');
        }}
        onMountError={() => onState?.('unavailable')}
        style={style}
      />
    </Suspense>
  );
}
