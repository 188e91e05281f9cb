import type { Run, RunState } from '@/lib/food-recognition/run-state';

/** A first look that takes longer than this counts as waiting for a free AI. */
const FIRST_LOOK_SLOW_MS = 3_000;
/** A repeated request that is not refused within this time counts as accepted. */
const ACCEPTED_MS = 1_500;

/**
 * Shows what a run is waiting for: whether the analysis is being sent or is in the queue, and since when the user has
 * been waiting for a free AI.
 */
export function trackWaiting({ store, show }: RunState, run: Run) {
  const reasons = new Set<'firstLook' | 'analysis'>();
  let slow: ReturnType<typeof setTimeout> | undefined;
  let accepted: ReturnType<typeof setTimeout> | undefined;

  function waits(reason: 'firstLook' | 'analysis', on: boolean) {
    if (!run.isCurrent()) return;
    if (on) reasons.add(reason);
    else reasons.delete(reason);
    show({ resourceWaitSince: reasons.size > 0 ? (store.get().resourceWaitSince ?? Date.now()) : null });
  }
  function analysisRuns() {
    waits('analysis', false);
    if (run.isCurrent()) show({ step2Phase: 'analyzing' });
  }

  return {
    firstLookSent() {
      slow ??= setTimeout(() => waits('firstLook', true), FIRST_LOOK_SLOW_MS);
    },
    firstLookEnded() {
      clearTimeout(slow);
      waits('firstLook', false);
    },

    analysisSent() {
      clearTimeout(accepted);
      if (reasons.has('analysis')) accepted = setTimeout(analysisRuns, ACCEPTED_MS);
      else analysisRuns();
    },
    analysisRefused() {
      clearTimeout(accepted);
      waits('analysis', true);
      if (run.isCurrent()) show({ step2Phase: 'queued' });
    },
    analysisEnded() {
      clearTimeout(accepted);
      analysisRuns();
    },
  };
}

export type Waiting = ReturnType<typeof trackWaiting>;
