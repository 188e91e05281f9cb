import { useState } from 'react';
import { ActivityIndicator, Dimensions, StyleSheet, View } from 'react-native';

import { VideoFrame } from '@/lib/platform/video-frame';
import { round } from '@/lib/utils/round';

/** As wide as the window in which it opened. */
export function YouTubePlayer({ videoId, title }: { videoId: string; title: string }) {
  const [ready, setReady] = useState(false);
  const [height] = useState(() => round((Dimensions.get('window').width * 9) / 16));
  return (
    <View style={[styles.box, { height }]}>
      <VideoFrame videoId={videoId} title={title} height={height} onReady={() => setReady(true)} />
      {!ready && (
        <View style={styles.loading}>
          <ActivityIndicator color="#ffffff" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { backgroundColor: '#000000' },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
