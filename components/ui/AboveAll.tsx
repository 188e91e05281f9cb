import { Fragment, useId, useLayoutEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isAbove, useTopLevel, type Level } from '@/hooks/useLayer';
import { createStore, useStore } from '@/lib/utils/store';

type Notice = { level: Level; content: ReactNode };

const notices = createStore<ReadonlyMap<string, Notice>>(new Map());

/**
 * Shows its children above every open layer of a lower level, wherever it is mounted itself. They are mounted
 * anew when another layer comes to lie on top, so whatever must outlast that (a clock, a queue) stays outside.
 */
export function AboveAll({ level, children }: { level: Level; children: ReactNode }) {
  const id = useId();
  useLayoutEffect(() => {
    notices.set((all) => new Map(all).set(id, { level, content: children }));
  }, [id, level, children]);
  useLayoutEffect(
    () => () => notices.set((all) => new Map([...all].filter(([other]) => other !== id))),
    [id],
  );
  return null;
}

/** Where the topmost layer, or the root layout while none is open, shows what lies above all. */
export function AboveAllPlace() {
  const top = useTopLevel();
  const shown = [...useStore(notices)].filter(([, { level }]) => top === null || isAbove(level, top));
  if (shown.length === 0) return null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.place]}>
      {shown.map(([id, { content }]) => (
        <Fragment key={id}>{content}</Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // Android stacks views by their elevation, the browser by zIndex.
  place: { zIndex: 10_000, elevation: 10_000, pointerEvents: 'box-none' },
});
