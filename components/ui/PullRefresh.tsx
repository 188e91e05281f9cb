import { useEffect, useState, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { usePresence } from '@/hooks/usePresence';
import { useTexts } from '@/hooks/useTexts';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

type RefreshResult = 'success' | 'failure' | null;

const MIN_BUSY_MS = 700;
const NOTICE_AFTER_MS = 400;
const NOTICE_HOLD_MS = 1500;
const NOTICE_FADE_MS = 400;

const timing = (duration: number) => ({ duration, easing: Easing.inOut(Easing.ease) });

/**
 * One screen's pull-to-refresh. `refresh` fails by throwing or by giving false.
 * `refreshing` and `onRefresh` go to the list's `RefreshControl`, the rest to the two views below.
 */
export function usePullRefresh(refresh: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const [refreshResult, setRefreshResult] = useState<RefreshResult>(null);
  const refreshFade = useSharedValue(0);
  // A new pull takes the place of the last one's notice.
  const [latest] = useState(createLatest);
  useEffect(() => latest.cancel, [latest]);

  const showNotice = async (run: { isCurrent(): boolean }) => {
    await wait(NOTICE_AFTER_MS);
    if (!run.isCurrent()) return;
    refreshFade.set(1);
    await wait(NOTICE_HOLD_MS);
    if (!run.isCurrent()) return;
    const gone = () => {
      if (run.isCurrent()) setRefreshResult(null);
    };
    refreshFade.set(
      withTiming(0, timing(NOTICE_FADE_MS), () => {
        'worklet';
        scheduleOnRN(gone);
      }),
    );
  };

  const onRefresh = async () => {
    const run = latest.begin();
    cancelAnimation(refreshFade);
    refreshFade.set(0);
    setRefreshing(true);
    setRefreshResult(null);
    const [outcome] = await Promise.all([outcomeOf(refresh), wait(MIN_BUSY_MS)]);
    if (!run.isCurrent()) return;
    setRefreshResult(outcome);
    setRefreshing(false);
    void showNotice(run);
  };

  return { refreshing, onRefresh, refreshResult, refreshFade };
}

async function outcomeOf(refresh: () => Promise<unknown>): Promise<'success' | 'failure'> {
  try {
    return (await refresh()) === false ? 'failure' : 'success';
  } catch {
    return 'failure';
  }
}

/** Floats over the screen's content, just under the status bar. Comes after the scroll view. */
function TopLayer({ children }: { children: ReactNode }) {
  const { top } = useSafeAreaInsets();
  return <View style={[styles.layer, { top: top + 4 }]}>{children}</View>;
}

export function RefreshSpinner({ active, color = '#fff' }: { active: boolean; color?: string }) {
  const opacity = useSharedValue(0);
  const { drawn, gone } = usePresence(active);

  useEffect(() => {
    opacity.set(
      withTiming(active ? 1 : 0, timing(active ? 150 : 220), (finished) => {
        'worklet';
        if (finished && !active) scheduleOnRN(gone);
      }),
    );
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a fade starts when `active` turns
  }, [active]);

  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  if (!drawn) return null;
  return (
    <TopLayer>
      <Animated.View style={style}>
        <ActivityIndicator size="small" color={color} />
      </Animated.View>
    </TopLayer>
  );
}

const LOOKS = {
  success: { background: '#f0fdf4', color: '#22c55e', icon: 'check-circle', text: 'updated' },
  failure: { background: '#fef2f2', color: '#ef4444', icon: 'times-circle', text: 'refreshFailed' },
} as const;

export function RefreshResultToast({ result, fade }: { result: RefreshResult; fade: SharedValue<number> }) {
  const t = useTexts();
  const style = useAnimatedStyle(() => ({ opacity: fade.get() }));
  if (!result) return null;
  const look = LOOKS[result];
  return (
    <TopLayer>
      <Animated.View role="status" style={[styles.pill, { backgroundColor: look.background }, style]}>
        <Icon name={look.icon} size={14} color={look.color} />
        <AppText style={[styles.text, { color: look.color }]}>{t[look.text]}</AppText>
      </Animated.View>
    </TopLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 100,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
    boxShadow: '0 2px 8px rgba(0,0,0,0.15)',
  },
  text: { fontSize: 14, fontFamily: AppFonts.semiBold },
});
