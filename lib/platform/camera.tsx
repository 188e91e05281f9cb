import type { CameraView as PackageView } from 'expo-camera';
import { lazy, Suspense, useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import type { Picture } from './picture-editing';

/** "unavailable": there is no camera, another app holds it, or it was refused. */
export type CameraState = 'ready' | 'unavailable';

export interface CameraHandle {
  /** Without a shutter sound. Fails until the camera is ready, and when its view goes meanwhile. */
  takePicture(): Promise<Result<Picture>>;
}

export interface CameraPreviewProps {
  ref?: Ref<CameraHandle>;
  onState?: (state: CameraState) => void;
  style?: StyleProp<ViewStyle>;
}

const CameraView = lazy(async () => ({ default: (await import('expo-camera')).CameraView }));

/**
 * What the back camera sees; it fills its frame and loses what stands over on both sides.
 * The camera runs as long as this view is mounted. Mount it once `permissions` grants the camera.
 */
export function CameraPreview({ ref, onState, style }: CameraPreviewProps) {
  const view = useRef<PackageView>(null);
  const ready = useRef(false);
  const closing = useRef<() => void>(null);
  useEffect(() => () => closing.current?.(), []);

  const takePicture = async (): Promise<Result<Picture>> => {
    // The package never answers before the camera is ready, nor once its view has gone.
    if (!view.current || !ready.current) return { success: false, error: 'the camera is not ready' };
    const closed = new Promise<undefined>((resolve) => {
      closing.current = () => resolve(undefined);
    });
    try {
      const taken = view.current.takePictureAsync({ quality: 0.8, shutterSound: false });
      const picture = await Promise.race([taken, closed]);
      if (!picture) return { success: false, error: 'the camera was closed' };
      const { uri, width, height } = picture;
      return { success: true, data: { uri, width, height } };
    } catch (error) {
      return { success: false, error: errorMessage(error) };
    }
  };
  useImperativeHandle(ref, () => ({ takePicture }));

  return (
    <Suspense fallback={null}>
      <CameraView
        ref={view}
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
