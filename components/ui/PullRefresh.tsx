import { useState } from 'react';

import { FadingSpinner } from '@/components/ui/FadingSpinner';
import { NoticeLayer, type Opacity, TopLayer, useNotice } from '@/components/ui/StatusPill';
import { useTexts } from '@/hooks/useTexts';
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

  const onRefresh = async () => {
    if (refreshing) return;
    notice.clear();
    setRefreshing(true);
    const [outcome] = await Promise.all([outcomeOf(refresh), wait(MIN_BUSY_MS)]);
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

/** A white spinner for the coloured headers of the tabs. */
export function RefreshSpinner({ active }: { active: boolean }) {
  return <TopLayer>{active && <FadingSpinner />}</TopLayer>;
}

interface ToastProps {
  result: RefreshResult | null;
  fade: Opacity;
}

export function RefreshResultToast({ result, fade }: ToastProps) {
  const t = useTexts();
  const good = result === 'success';
  return <NoticeLayer notice={result && { good, text: good ? t.updated : t.refreshFailed }} opacity={fade} />;
}
