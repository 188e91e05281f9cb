import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AboveAllPlace } from '@/components/ui/AboveAll';
import { OwnLayer, useLayer, type Level } from '@/hooks/useLayer';
import { LayerWindow } from '@/lib/platform/layer-window';
import { lightStatusBar } from '@/lib/platform/status-bar';

interface LayerProps {
  /** The back button, or Escape. Without it only the content closes the layer. */
  onClose?: () => void;
  /** What a screen reader says when the layer opens. */
  label?: string;
  fade?: boolean;
  /** Its ground is black up to the top edge, in either theme. */
  black?: boolean;
  /** Its buttons lie in the middle of the screen, and nothing may float over them. */
  dialog?: boolean;
  level?: Level;
  children: ReactNode;
}

/** A layer over the whole screen, above all others that are open. `hooks/useLayer.ts` tells how they are stacked. */
export function Overlay({ visible, ...layer }: LayerProps & { visible: boolean }) {
  return visible ? <Layer {...layer} /> : null;
}

function Layer({
  onClose,
  label,
  fade = false,
  black = false,
  dialog,
  level = 'sheet',
  children,
}: LayerProps) {
  const { id, open, onTop } = useLayer(level, !useLeftBehind());
  useLayoutEffect(() => (black ? lightStatusBar() : undefined), [black]);
  if (!open) return null;
  return (
    <LayerWindow onBack={onClose} label={label} fade={fade}>
      <OwnLayer value={id}>{children}</OwnLayer>
      {onTop && <AboveAllPlace over={level} dialog={dialog} />}
    </LayerWindow>
  );
}

/**
 * True while another page covers the one on which the layer opened. Android closes the layer's window then and
 * leaves it closed. So the layer closes, too, and opens again with its page, but its content starts anew: what
 * people look up while they fill in a sheet belongs on a layer of its own, not on a page.
 */
function useLeftBehind(): boolean {
  const inFront = useIsFocused();
  // The camera belongs to the tabs, and also opens while another page covers them.
  const [wasInFront, setWasInFront] = useState(inFront);
  if (inFront && !wasInFront) setWasInFront(true);
  return wasInFront && !inFront;
}

/**
 * What lies behind a dialog or sheet: a touch on it closes. It is no button, so neither the
 * keyboard nor a screen reader stops there; they have the back key and the dialog's own buttons.
 */
export function Backdrop({ onPress, color }: { onPress?: () => void; color?: string }) {
  return (
    <View
      aria-hidden
      testID="backdrop"
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
      style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    />
  );
}
