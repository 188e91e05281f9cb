import { WebView } from 'react-native-webview';

import { WEB_ADDRESS } from '@/lib/config';

export interface VideoFrameProps {
  /** May contain only letters, digits, "-" and "_", because it is inserted into HTML. */
  videoId: string;
  title: string;
  height: number;
  onReady: () => void;
}

/**
 * A hosted video with its player. The host plays only for pages with an address, so `baseUrl` gives this page the
 * address of our site.
 */
export function VideoFrame({ videoId, title, height, onReady }: VideoFrameProps) {
  const page =
    '<meta name="viewport" content="width=device-width"><style>*{margin:0;border:0}</style>' +
    `<iframe src="https://www.youtube.com/embed/${videoId}?playsinline=1" width="100%" height="${height}" ` +
    'allow="autoplay;encrypted-media" allowfullscreen></iframe>';
  return (
    <WebView
      accessibilityLabel={title}
      source={{ html: page, baseUrl: `https://${WEB_ADDRESS}` }}
      originWhitelist={['https://*']}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      onLoadEnd={onReady}
      style={{ height, backgroundColor: 'transparent' }}
    />
  );
}
