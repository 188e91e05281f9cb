/*
 * Shows a placeholder to tap and then the video in its place. The state moves in one direction,
 * from offered to loading to ready, and only a new mount returns to the start.
 */
import { useState } from 'react';
import { ActivityIndicator, Dimensions, Pressable, StyleSheet, View } from 'react-native';

import { texts } from '@/components/articles/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { VideoFrame } from '@/lib/platform/video-frame';
import { round } from '@/lib/utils/round';

/** A video player as wide as the window. Loading it contacts YouTube, so it only loads after the user has tapped. */
export function YouTubePlayer({ videoId, title }: { videoId: string; title: string }) {
  const t = useTexts(texts);
  const [state, setState] = useState<'offered' | 'loading' | 'ready'>('offered');
  // The height for a 16:9 picture: a window 390 wide gives 219.375 before rounding. It is worked
  // out once per mount and shared by placeholder and player, so nothing below moves when the user
  // taps.
  const [height] = useState(() => round((Dimensions.get('window').width * 9) / 16));
  if (state === 'offered')
    return (
      <Pressable
        role="button"
        onPress={() => setState('loading')}
        style={[styles.box, styles.offer, { height }]}
      >
        <Icon name="youtube-play" size={44} color="#ffffff" />
        <AppText weight="medium" style={styles.words}>
          {t.loadVideo}
        </AppText>
      </Pressable>
    );
  // The frame is mounted for both remaining states and the spinner lies over it, so becoming ready
  // removes the spinner without reloading the video.
  return (
    <View style={[styles.box, { height }]}>
      <VideoFrame videoId={videoId} title={title} height={height} onReady={() => setState('ready')} />
      {state === 'loading' && (
        <View style={styles.loading}>
          <ActivityIndicator color="#ffffff" />
        </View>
      )}
    </View>
  );
}

/**
 * The spinner's layer covers the whole frame, and `pointerEvents: 'none'` lets touches through to
 * the player beneath.
 */
const styles = StyleSheet.create({
  box: { backgroundColor: '#000000' },
  offer: { alignItems: 'center', justifyContent: 'center', gap: Space.s },
  words: { color: '#ffffff' },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
