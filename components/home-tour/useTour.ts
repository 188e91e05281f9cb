/*
 * Runs the tour from mounting to closing. Each move looks for the next target that can be shown,
 * brings it into view, and then passes the resulting hole both to React state and to the
 * animations. Searching and fading take time, so the ref `run` tells code that resumes after a
 * wait whether the tour still exists, is closing or is busy. Closing cannot be undone, and
 * `onClose` is called at most once.
 */
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import type { View } from 'react-native';

import { useTourMotion } from '@/components/home-tour/useTourMotion';
import type { HomeTourRequest } from '@/lib/home-tour/host';
import { bringIntoView, holeAround, measure, type Rect, type Room } from '@/lib/home-tour/spotlight';
import { onAppPhase } from '@/lib/platform/app-state';
import { onBackKey } from '@/lib/platform/back-key';
import { haptic } from '@/lib/platform/haptics';
import { wait } from '@/lib/utils/wait';

interface Props extends HomeTourRequest {
  /** The view that covers the window. All positions are relative to its corner. */
  overlay: RefObject<View | null>;
  room: Room;
  calloutHeight: number;
  still: boolean;
}

/**
 * `index` points into `steps`, and `hole` is relative to the overlay's corner.
 */
interface Shown {
  index: number;
  hole: Rect;
}

/** Leads from one step to the next. Steps whose target is missing are skipped. */
export function useTour(props: Props) {
  const { steps, getTarget, scrollRef, getScrollY, onClose, overlay, room, calloutHeight, still } = props;
  const motion = useTourMotion(still);
  const [shown, setShown] = useState<Shown | null>(null);
  const [busy, setBusy] = useState(true);
  // A ref, because the rendered state can be out of date after a wait or at a quick second press.
  const run = useRef({ alive: true, closing: false, busy: true });

  // Keeps both copies in step: the ref guards the handlers at once, the state is for rendering.
  const setRunning = (running: boolean) => {
    run.current.busy = running;
    setBusy(running);
  };

  const close = async (reason: 'done' | 'abort') => {
    // The first reason wins; later calls return without waiting.
    if (run.current.closing) return;
    run.current.closing = true;
    await wait(motion.close());
    if (run.current.alive) onClose(reason);
  };

  // Must be checked again after each wait, since the tour may have closed or unmounted meanwhile.
  const isOver = () => !run.current.alive || run.current.closing;

  // Walks from `from` in one direction. An index before the first or after the last step yields
  // undefined, which ends the loop with null.
  const find = async (from: number, by: 1 | -1): Promise<Shown | null> => {
    const origin = (await measure(overlay.current)) ?? { x: 0, y: 0 };
    const list = await measure(scrollRef.current?.getNativeScrollRef());
    // A list at y 100 with height 600 and an overlay at y 50 give 650. If the list cannot be
    // measured, Infinity sets no limit.
    const listBottom = list ? list.y + list.height - origin.y : Infinity;
    for (let index = from; steps[index] && !isOver(); index += by) {
      const { key } = steps[index];
      const inList = key !== 'record' && key !== 'ravo';
      const target = await bringIntoView({
        locate: async () => {
          // Each call measures afresh, so that the position also holds after scrolling.
          const rect = await measure(getTarget(key));
          return rect && { ...rect, x: rect.x - origin.x, y: rect.y - origin.y };
        },
        room,
        listBottom: inList ? listBottom : Infinity,
        calloutHeight,
        scroller: scrollRef.current,
        getScrollY,
        still,
      });
      if (target) return { index, hole: holeAround(target) };
    }
    return null;
  };

  const open = async () => {
    const first = await find(0, 1);
    if (isOver()) return;
    if (!first) return close('done');
    setShown(first);
    motion.open(first.hole);
    setRunning(false);
  };

  const move = async (by: 1 | -1) => {
    if (!shown || run.current.busy || isOver()) return;
    setRunning(true);
    // The callout must be hidden before its text changes.
    const [next] = await Promise.all([find(shown.index + by, by), wait(motion.hideCallout())]);
    if (isOver()) return;
    if (next) {
      setShown(next);
      motion.moveTo(next.hole);
      if (!still) haptic('selection');
    } else if (by === 1) {
      // Reached when the remaining steps have no target. The tour stays busy while it closes, so
      // further presses do nothing.
      return close('done');
    } else {
      // No earlier step can be shown: the current one stays, and its hidden callout returns.
      motion.bringBack();
    }
    setRunning(false);
  };

  const next = () => {
    if (!shown || run.current.busy || isOver()) return;
    if (shown.index < steps.length - 1) return void move(1);
    if (!still) haptic('success');
    void close('done');
  };

  // Effect events see the latest props and state, although the effect below runs only on mount.
  const start = useEffectEvent(() => void open());
  const nextByKey = useEffectEvent(next);
  const abort = useEffectEvent(() => void close('abort'));
  useEffect(() => {
    const state = run.current;
    // The cleanup sets this to false, so it must be set again if React runs the effect a second
    // time for the same component.
    state.alive = true;
    // The overlay is laid out by the time the timeout runs.
    const opening = setTimeout(start);
    const stops = [
      onBackKey(() => {
        nextByKey();
        return true;
      }),
      onAppPhase((phase) => phase !== 'active' && abort()),
    ];
    return () => {
      state.alive = false;
      clearTimeout(opening);
      stops.forEach((stop) => stop());
    };
  }, []);

  return { motion, shown, busy, next, back: () => void move(-1) };
}
