import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { NoticePill, TopLayer, useNotice } from '@/components/ui/StatusPill';
import { usePresence } from '@/hooks/usePresence';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

type RefreshResult = 'success' | 'failure';

const MIN_BUSY_MS = 700;
const NOTICE_AFTER_MS = 400;

/**
 * One screen's pull-to-refresh. `refresh` fails by throwing or by returning false.
 * `refreshing` and `onRefresh` go to the list's `RefreshControl`, the rest to the two views below.
 */
export function usePullRefresh(refresh: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const notice = useNotice<RefreshResult>();
  const [latest] = useState(createLatest);
  useEffect(() => latest.cancel, [latest]);

  const onRefresh = async () => {
    const run = latest.begin();
    notice.clear();
    setRefreshing(true);
    const [outcome] = await Promise.all([outcomeOf(refresh), wait(MIN_BUSY_MS)]);
    if (!run.isCurrent()) return;
    setRefreshing(false);
    void notice.show(outcome, NOTICE_AFTER_MS);
  };

  return { refreshing, onRefresh, refreshResult: notice.shown, refreshFade: notice.opacity };
}

async function outcomeOf(refresh: () => Promise<unknown>): Promise<RefreshResult> {
  try {
    return (await refresh()) === false ? 'failure' : 'success';
  } catch {
    return 'failure';
  }
}

/** White by default, for the coloured headers of the tabs. */
export function RefreshSpinner({ active, color }: { active: boolean; color?: string }) {
  const { onAccent } = useColors();
  const opacity = useSharedValue(0);
  const { drawn, gone } = usePresence(active);

  useEffect(() => {
    const timing = { duration: active ? 150 : 220, easing: Easing.inOut(Easing.ease) };
    opacity.set(
      withTiming(active ? 1 : 0, timing, (finished) => {
        'worklet';
        if (finished && !active) scheduleOnRN(gone);
      }),
    );
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a fade starts when `active` changes
  }, [active]);

  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  if (!drawn) return null;
  return (
    <TopLayer>
      <Animated.View style={style}>
        <ActivityIndicator size="small" color={color ?? onAccent} />
      </Animated.View>
    </TopLayer>
  );
}

interface ToastProps {
  result: RefreshResult | null;
  fade: SharedValue<number>;
}

export function RefreshResultToast({ result, fade }: ToastProps) {
  const t = useTexts();
  return (
    <TopLayer role="status" aria-live="polite">
      {result === 'success' && <NoticePill kind="good" text={t.updated} opacity={fade} />}
      {result === 'failure' && <NoticePill kind="bad" text={t.refreshFailed} opacity={fade} />}
    </TopLayer>
  );
}
