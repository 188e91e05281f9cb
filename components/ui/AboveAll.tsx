import { createContext, Fragment, useId, useLayoutEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressShield } from '@/components/ui/PressShield';
import { isAbove, type Level } from '@/hooks/useLayer';
import { createStore, useStore } from '@/lib/utils/store';

type Notice = { level: Level; content: ReactNode };

const notices = createStore<ReadonlyMap<string, Notice>>(new Map());

/**
 * Shows its children above every open layer of a lower level, wherever `AboveAll` itself is mounted. The children are
 * mounted anew when another layer becomes the topmost, so keep timers, queues and layers outside of them.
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

/** Whether the topmost layer is a dialog. Floating buttons then move away from the dialog's own buttons. */
export const OverDialog = createContext(false);

/**
 * Shows the children of every `AboveAll` inside the topmost layer, whose level is `over`. Without `over` they are shown
 * above the screens.
 */
export function AboveAllPlace({ over, dialog = false }: { over?: Level; dialog?: boolean }) {
  const shown = [...useStore(notices)].filter(([, { level }]) => !over || isAbove(level, over));
  return (
    <View style={[StyleSheet.absoluteFill, styles.place]}>
      <PressShield />
      <OverDialog value={dialog}>
        {shown.map(([id, { content }]) => (
          <Fragment key={id}>{content}</Fragment>
        ))}
      </OverDialog>
    </View>
  );
}

const styles = StyleSheet.create({
  // Android stacks views by their elevation, the browser by zIndex.
  place: { zIndex: 10_000, elevation: 10_000, pointerEvents: 'box-none' },
});
