import { useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NoticePill } from '@/components/ui/NoticePill';
import { Notices, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

const HOLD_MS = 1500;
const FADE_MS = 400;

export type Opacity = 0 | 1;

/**
 * A notice that appears at once, stays for a moment and fades. Showing another one restarts the time. `opacity` is only
 * the target of the fade, so that the animation library is not needed before there is a notice.
 */
export function useNotice<T>() {
  const [shown, setShown] = useState<T | null>(null);
  const [opacity, setOpacity] = useState<Opacity>(0);
  const [latest] = useState(createLatest);
  useEffect(() => latest.cancel, [latest]);

  const show = async (notice: T, delay = 0) => {
    const run = latest.begin();
    setOpacity(delay > 0 ? 0 : 1);
    setShown(notice);
    await wait(delay);
    if (!run.isCurrent()) return;
    setOpacity(1);
    await wait(HOLD_MS);
    if (!run.isCurrent()) return;
    setOpacity(0);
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
  good: { icon: 'check-circle', iconColor: Status.good, color: Notices.good.text, background: '#f0fdf4' },
  bad: { icon: 'times-circle', iconColor: Status.bad, color: Notices.bad.text, background: '#fef2f2' },
} as const;

interface Notice {
  good: boolean;
  text: string;
}

interface LayerProps {
  notice: Notice | null;
  opacity: Opacity;
}

/** This layer is always mounted, since screen readers announce only changes inside a region that already exists. */
export function NoticeLayer({ notice, opacity }: LayerProps) {
  return (
    <TopLayer role="status" aria-live="polite">
      {notice && <FadingNotice {...notice} opacity={opacity} />}
    </TopLayer>
  );
}

function FadingNotice({ good, text, opacity }: Notice & { opacity: Opacity }) {
  const fading = useSharedValue<number>(opacity);
  useEffect(() => {
    fading.set(opacity === 1 ? 1 : withTiming(0, { duration: FADE_MS }));
  }, [fading, opacity]);
  return <NoticePill {...LOOKS[good ? 'good' : 'bad']} message={text} opacity={fading} />;
}

/**
 * Call `show('saved')` or `show('failed')`, if need be with a text that replaces the usual one, and pass the whole
 * result to `StatusPill`.
 */
export function useStatusPill() {
  const { shown, opacity, show } = useNotice<{ outcome: 'saved' | 'failed'; text?: string }>();
  return {
    shown,
    opacity,
    show: (outcome: 'saved' | 'failed', text?: string) => void show({ outcome, text }),
  };
}

/** Shows whether something was saved. Render it beside the page's `Screen`, after it. */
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
