import type { VideoFrameProps } from './video-frame';

export function VideoFrame({ videoId, title, height, onReady }: VideoFrameProps) {
  return (
    <iframe
      src={`https://www.youtube.com/embed/${videoId}?playsinline=1`}
      title={title}
      width="100%"
      height={height}
      allow="autoplay; encrypted-media; fullscreen"
      // The host plays only for pages that send their address.
      referrerPolicy="strict-origin-when-cross-origin"
      onLoad={onReady}
      style={{ border: 0 }}
    />
  );
}
