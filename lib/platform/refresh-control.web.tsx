import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View, type RefreshControlProps } from 'react-native';

import { Colors } from '@/constants/theme';

/** How far the list must be pulled down to refresh when it is let go, in points. */
const TRIGGER = 64;

/**
 * The browser has no pull control. This one is rendered around the scroll view, its `children`, and follows a
 * finger or a mouse that pulls the list down from its top.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  tintColor,
  children,
}: RefreshControlProps & { children?: ReactNode }) {
  const frame = useRef<View>(null);
  const [pull, setPull] = useState(0);
  const refresh = useEffectEvent(() => {
    if (enabled && !refreshing) onRefresh?.();
  });

  useEffect(() => {
    const element = frame.current as unknown as HTMLElement;
    const scroller = element.querySelector(':scope > :not([data-pull])') as HTMLElement;
    // Otherwise the browser reloads the whole page on the same pull.
    scroller.style.overscrollBehaviorY = 'contain';
    let start: { x: number; y: number } | null = null;
    let distance = 0;

    const begin = (x: number, y: number) => {
      start = scroller.scrollTop <= 0 ? { x, y } : null;
      distance = 0;
    };
    const move = (x: number, y: number, event: Event) => {
      if (!start) return;
      const down = y - start.y;
      // A pull starts downwards. Other drags are for the list or a view in it.
      if (distance === 0 && (down < -4 || Math.abs(x - start.x) > Math.max(10, down))) start = null;
      if (!start || down < 10) return;
      // Otherwise pulling with a mouse would select text.
      element.style.userSelect = 'none';
      distance = Math.min(TRIGGER * 1.5, (down - 10) * 0.6);
      setPull(distance);
      if (event.cancelable) event.preventDefault();
    };
    const end = () => {
      if (start && distance >= TRIGGER) refresh();
      start = null;
      distance = 0;
      element.style.userSelect = '';
      setPull(0);
    };

    const stop = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      listener: (event: HTMLElementEventMap[Name]) => void,
    ) => element.addEventListener(name, listener, { signal: stop.signal, passive: false });
    on('touchstart', (event) => begin(event.touches[0].clientX, event.touches[0].clientY));
    on('touchmove', (event) => move(event.touches[0].clientX, event.touches[0].clientY, event));
    on('touchend', end);
    on('touchcancel', end);
    on('mousedown', (event) => begin(event.clientX, event.clientY));
    on('mousemove', (event) =>
      event.buttons === 1 ? move(event.clientX, event.clientY, event) : (start = null),
    );
    on('mouseup', end);
    on('mouseleave', end);
    return () => stop.abort();
  }, []);

  const height = refreshing ? TRIGGER : pull;
  return (
    <View ref={frame} style={styles.frame}>
      {children}
      {height > 0 && (
        <View {...{ dataSet: { pull: 'true' } }} style={[styles.place, { top: height - 44 }]}>
          <View style={[styles.disc, { opacity: Math.min(1, height / TRIGGER) }]}>
            <ActivityIndicator
              animating={refreshing}
              hidesWhenStopped={false}
              color={String(tintColor ?? Colors.light.tint)}
            />
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  place: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  disc: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffffff',
    boxShadow: '0 2px 6px rgba(0,0,0,0.2)',
  },
});
