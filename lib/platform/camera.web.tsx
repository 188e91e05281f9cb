import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { onAppPhase } from './app-state';
import type { CameraPreviewProps, CameraState } from './camera';
import { drawJpeg } from './picture-editing.web';

// Without a size, browsers choose the smallest one that the camera has.
const CONSTRAINTS = { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } };

/** Async, so that it rejects instead of throwing on an insecure page, which has no `mediaDevices`. */
const openCamera = async () => navigator.mediaDevices.getUserMedia({ video: CONSTRAINTS });

/** Shows the camera in the element, until the returned function is called. */
function showCamera(video: HTMLVideoElement | null, onUnavailable: () => void): () => void {
  let closed = false;
  const opening = openCamera();
  async function show() {
    const stream = await opening;
    if (closed || !video) return;
    // The track ends when the camera is unplugged or the user withdraws the permission.
    stream.getVideoTracks()[0].onended = onUnavailable;
    video.srcObject = stream;
    // `autoPlay` would start the video only when it is scrolled into view. Pictures taken before that are black.
    await video.play();
  }
  show().catch(() => {
    if (!closed) onUnavailable();
  });
  return () => {
    closed = true;
    // A camera that is still starting is turned off when it has started.
    opening.then(
      (stream) => {
        for (const track of stream.getTracks()) {
          track.stop();
          // The browser keeps the track in memory, and this listener would keep the unmounted page with it.
          track.onended = null;
        }
      },
      () => {},
    );
  };
}

export function CameraPreview({ ref, onState, style }: CameraPreviewProps) {
  const video = useRef<HTMLVideoElement>(null);
  const tell = useEffectEvent((state: CameraState) => onState?.(state));

  useEffect(() => {
    const show = () => showCamera(video.current, () => tell('unavailable'));
    let close = show();
    // Otherwise the camera would stay on in a hidden tab.
    const stopListening = onAppPhase((phase) => {
      close();
      if (phase === 'active') close = show();
    });
    return () => {
      stopListening();
      close();
    };
  }, []);

  useImperativeHandle(ref, () => ({
    async takePicture() {
      const { videoWidth: width = 0, videoHeight: height = 0 } = video.current ?? {};
      if (!video.current || !width) return { success: false, error: 'the camera is not ready' };
      const area = { originX: 0, originY: 0, width, height };
      return drawJpeg(video.current, area, { width, quality: 0.8 });
    },
  }));

  return (
    <View style={[styles.frame, style]}>
      <video
        ref={video}
        muted
        playsInline
        onPlaying={() => onState?.('ready')}
        style={{ width: '100%', height: '100%', objectFit: 'cover' }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
