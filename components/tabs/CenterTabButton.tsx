import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { CenterCircle, DIAMETER } from '@/components/tabs/CenterCircle';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import type { CenterTabMode } from '@/hooks/useCenterTabMode';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { registerTourTarget } from '@/lib/home-tour/flags';
import { haptic } from '@/lib/platform/haptics';

const LONG_PRESS_MS = 500;

/** Shows a still icon until the animation library is loaded, because the start of the app does not wait for it. */
const Face = lazyView(
  async () => (await import('@/components/tabs/CenterFace')).CenterFace,
  function StillFace({ mode }) {
    const { onAccent } = useColors();
    return (
      <CenterCircle>
        <Icon name={mode === 'camera' ? 'camera' : 'microphone'} size={24} color={onAccent} />
      </CenterCircle>
    );
  },
);

/** The time of the touch itself. A busy app may get the event much later. */
const timeOf = ({ nativeEvent, timeStamp }: GestureResponderEvent): number =>
  nativeEvent.timestamp ?? timeStamp;

interface Props {
  mode?: CenterTabMode;
  onPress: (event: GestureResponderEvent) => void;
  /** Called while the finger is still down. No `onPress` follows. */
  onLongPress: () => void;
}

/** The raised round button in the middle of the tab bar. */
export function CenterTabButton({ mode = 'ravo', onPress, onLongPress }: Props) {
  const t = useTexts();
  const [pressed, setPressed] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const held = useRef(false);
  const start = useRef({ pageX: 0, pageY: 0 });
  const touchedAt = useRef(NaN);
  useEffect(() => () => clearTimeout(timer.current), []);

  const longPress = () => {
    held.current = true;
    haptic('heavy');
    onLongPress();
  };
  const pressIn = ({ nativeEvent }: GestureResponderEvent) => {
    start.current = { pageX: nativeEvent.pageX, pageY: nativeEvent.pageY };
    held.current = false;
    setPressed(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(longPress, LONG_PRESS_MS);
  };
  // On the phone a finger that leaves the button ends the press; in the browser it does not.
  const pressMove = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const moved = Math.hypot(pageX - start.current.pageX, pageY - start.current.pageY);
    if (moved <= DIAMETER) return;
    clearTimeout(timer.current);
    touchedAt.current = NaN;
  };
  const pressOut = () => {
    clearTimeout(timer.current);
    setPressed(false);
  };
  const press = (event: GestureResponderEvent) => {
    const heldMs = timeOf(event) - touchedAt.current;
    touchedAt.current = NaN;
    if (held.current) return;
    // The app may have been too busy to run the timer in time.
    if (heldMs >= LONG_PRESS_MS) return longPress();
    haptic('light');
    onPress(event);
  };

  return (
    <View
      onStartShouldSetResponderCapture={(event) => {
        touchedAt.current = timeOf(event);
        return false;
      }}
      style={styles.slot}
    >
      <Pressable
        ref={(view) => registerTourTarget('centerTab', view)}
        role="tab"
        aria-selected={false}
        aria-label={mode === 'camera' ? t.quickRecognition : 'Ravo'}
        onPressIn={pressIn}
        onPressMove={pressMove}
        onPressOut={pressOut}
        onPress={press}
        style={styles.raised}
      >
        <Face mode={mode} pressed={pressed} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  raised: { transform: [{ translateY: -20 }] },
});
