import { useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NoticePill } from '@/components/ui/NoticePill';
import { Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

const HOLD_MS = 1500;
const FADE_MS = 400;

/** A notice that appears at once, stays for a moment and fades. Showing another one restarts the time. */
export function useNotice<T>() {
  const [shown, setShown] = useState<T | null>(null);
  const opacity = useSharedValue(0);
  const [latest] = useState(createLatest);
  useEffect(() => latest.cancel, [latest]);

  const show = async (notice: T, delay = 0) => {
    const run = latest.begin();
    opacity.set(delay > 0 ? 0 : 1);
    setShown(notice);
    await wait(delay);
    if (!run.isCurrent()) return;
    opacity.set(1);
    await wait(HOLD_MS);
    if (!run.isCurrent()) return;
    opacity.set(withTiming(0, { duration: FADE_MS }));
    await wait(FADE_MS);
    if (run.isCurrent()) setShown(null);
  };

  const clear = () => {
    latest.cancel();
    setShown(null);
  };

  return { shown, opacity, show, clear };
}

/** Floats over the page's content, right below the status bar. Render it after the scroll view. */
export function TopLayer(props: Omit<ViewProps, 'style'>) {
  const { top } = useSafeAreaInsets();
  return <View {...props} style={[styles.layer, { top: top + 4 }]} />;
}

const LOOKS = {
  good: { icon: 'check-circle', iconColor: Status.good, color: '#16a34a', background: '#f0fdf4' },
  bad: { icon: 'times-circle', color: Status.bad, background: '#fef2f2' },
} as const;

interface LayerProps {
  notice: { good: boolean; text: string } | null;
  opacity: SharedValue<number>;
}

/** Always mounted: screen readers announce only changes inside a region that is already there. */
export function NoticeLayer({ notice, opacity }: LayerProps) {
  return (
    <TopLayer role="status" aria-live="polite">
      {notice && (
        <NoticePill {...LOOKS[notice.good ? 'good' : 'bad']} message={notice.text} opacity={opacity} />
      )}
    </TopLayer>
  );
}

/** Call `show('saved')` or `show('failed')`, with a text if the usual one does not fit, and pass it all to `StatusPill`. */
export function useStatusPill() {
  const { shown, opacity, show } = useNotice<{ outcome: 'saved' | 'failed'; text?: string }>();
  return {
    shown,
    opacity,
    show: (outcome: 'saved' | 'failed', text?: string) => void show({ outcome, text }),
  };
}

/** Tells whether something was saved. Render it next to the page's `Screen`, after it. */
export function StatusPill({ status: { shown, opacity } }: { status: ReturnType<typeof useStatusPill> }) {
  const t = useTexts();
  const good = shown?.outcome === 'saved';
  const text = shown?.text ?? (good ? t.saveSuccess : t.saveFailed);
  return <NoticeLayer notice={shown && { good, text }} opacity={opacity} />;
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 20,
    right: 20,
    zIndex: 100,
    alignItems: 'center',
    pointerEvents: 'none',
  },
});
