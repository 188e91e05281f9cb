import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveAll } from '@/components/ui/AboveAll';
import { Live } from '@/components/ui/Live';
import { NoticePill } from '@/components/ui/NoticePill';
import { Notices, Space } from '@/constants/theme';
import { NetToast, type NetToastMessage } from '@/lib/net-toast';

const SHOWN_MS = 2000;
const FADE_MS = 400;
/** After this time a screen reader has begun to read the toast. */
const ANNOUNCED_MS = 500;

const looks = {
  error: { icon: 'times-circle', colors: Notices.bad },
  warning: { icon: 'exclamation-circle', colors: Notices.attention },
  success: { icon: 'check-circle', colors: Notices.good },
} as const;

/** Shows the app's short messages one after the other, in the order they came. */
export function NetToastRenderer() {
  const [queue, setQueue] = useState<NetToastMessage[]>([]);
  useEffect(() => NetToast._subscribe((toast) => setQueue((waiting) => [...waiting, toast])), []);

  const [current] = queue;
  if (!current) return null;
  return <Toast key={current.id} toast={current} onGone={() => setQueue(([, ...waiting]) => waiting)} />;
}

function Toast({ toast, onGone }: { toast: NetToastMessage; onGone: () => void }) {
  const opacity = useSharedValue(1);
  const [announced, setAnnounced] = useState(false);
  const leave = useEffectEvent(onGone);
  useEffect(() => {
    // Timers move the queue on, because an animation pauses while the app is in the background.
    const timers = [
      setTimeout(() => setAnnounced(true), ANNOUNCED_MS),
      setTimeout(() => opacity.set(withTiming(0, { duration: FADE_MS })), SHOWN_MS),
      setTimeout(leave, SHOWN_MS + FADE_MS),
    ];
    return () => timers.forEach(clearTimeout);
  }, [opacity]);

  return (
    <AboveAll level="toast">
      <Pill toast={toast} opacity={opacity} announced={announced} />
    </AboveAll>
  );
}

interface PillProps {
  toast: NetToastMessage;
  opacity: SharedValue<number>;
  announced: boolean;
}

function Pill({ toast: { message, type }, opacity, announced }: PillProps) {
  const { top } = useSafeAreaInsets();
  const { icon, colors } = looks[type];
  // When a layer opens or closes, the toast is mounted again above it. It must not be read out a second time.
  const [silent] = useState(announced);
  const pill = (
    <NoticePill
      testID="toast"
      message={message}
      icon={icon}
      iconSize={13}
      color={colors.text}
      background={colors.background}
      opacity={opacity}
    />
  );
  return (
    <View style={[styles.band, { top: top + Space.xs }]}>{silent ? pill : <Live urgent>{pill}</Live>}</View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', left: 20, right: 20, alignItems: 'center', pointerEvents: 'none' },
});
