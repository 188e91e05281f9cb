import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AboveAllPlace } from '@/components/ui/AboveAll';
import { OwnLayer, useLayer, type Level } from '@/hooks/useLayer';
import { LayerWindow } from '@/lib/platform/layer-window';
import { lightStatusBar } from '@/lib/platform/status-bar';

interface LayerProps {
  /** Called by the back button and by Escape. Without it only the layer's content can close the layer. */
  onClose?: () => void;
  /** Announced by screen readers when the layer opens. */
  label?: string;
  fade?: boolean;
  /** Whether the layer is black up to the top edge in both themes. The status bar then needs light icons. */
  black?: boolean;
  /** Whether the layer is a dialog with buttons in the middle of the screen, which floating buttons must not cover. */
  dialog?: boolean;
  level?: Level;
  children: ReactNode;
}

/**
 * A layer over the whole screen, above all others that are open. `hooks/useLayer.ts` explains how layers are stacked.
 */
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
 * Whether another page covers the one on which the layer opened. Android then closes the layer's window and never shows
 * it again, so the layer closes, too, and opens a new window when its page is back. Its content loses its state:
 * whatever people look up while they fill in a sheet belongs on another layer, not on a page.
 */
function useLeftBehind(): boolean {
  const inFront = useIsFocused();
  // The camera's layer belongs to the tabs and may open while another page covers them. So a layer counts as left
  // behind only if its page was in front before.
  const [wasInFront, setWasInFront] = useState(inFront);
  if (inFront && !wasInFront) setWasInFront(true);
  return wasInFront && !inFront;
}

/**
 * The area behind a dialog or sheet, which closes it when pressed. The keyboard and screen readers skip this area,
 * since they have the back key and the dialog's own buttons.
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
