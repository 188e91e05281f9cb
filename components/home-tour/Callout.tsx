import { useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { NextButton, PrevButton, StepDot } from '@/components/home-tour/controls';
import type { TourMotion } from '@/components/home-tour/useTourMotion';
import { AppText } from '@/components/ui/AppText';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { HomeTourStep } from '@/lib/home-tour/host';
import type { Placement } from '@/lib/home-tour/spotlight';
import { clamp } from '@/lib/utils/clamp';

interface Props extends Pick<TourMotion, 'callout' | 'offset'> {
  steps: HomeTourStep[];
  index: number;
  placement: Placement;
  /** Distance from the card's left edge to the middle of the hole */
  pointsAt: number;
  width: number;
  maxHeight: number;
  /** The card's position in the window */
  style: ViewStyle;
  busy: boolean;
  still: boolean;
  onNext: () => void;
  onBack: () => void;
  onHeight: (height: number) => void;
}

/** The card beside the hole. It explains the lit view and has the buttons of the tour. */
export function Callout(props: Props) {
  const { callout, offset, steps, index, placement, pointsAt, width, maxHeight, busy } = props;
  const t = useTexts().homeTour;
  const { card } = useColors();
  const { title, body } = steps[index];
  const moving = useAnimatedStyle(() => ({
    opacity: callout.get(),
    transform: [{ translateY: offset.get() }],
  }));

  // With the focus here, the keyboard continues in the card and screen readers announce it.
  const own = useRef<View>(null);
  useEffect(() => own.current?.focus(), []);

  return (
    <Animated.View
      ref={own}
      role="dialog"
      tabIndex={-1}
      aria-label={title}
      needsOffscreenAlphaCompositing
      onLayout={({ nativeEvent }) => props.onHeight(Math.round(nativeEvent.layout.height))}
      style={[
        styles.card,
        { backgroundColor: card, width, maxHeight, pointerEvents: busy ? 'none' : 'auto' },
        props.style,
        moving,
      ]}
    >
      {placement !== 'dock' && (
        <Caret color={card} up={placement === 'below'} left={clamp(pointsAt - 7, 14, width - 28)} />
      )}
      <View style={styles.head}>
        <AppText tone="accent" weight="bold" style={styles.count}>
          {index + 1} / {steps.length}
        </AppText>
        <Dots>
          {steps.map(({ key }, at) => (
            <StepDot key={key} active={at === index} />
          ))}
        </Dots>
      </View>
      <ScrollView style={styles.text}>
        <View aria-live="polite" style={styles.words}>
          <AppText size="label" weight="bold">
            {title}
          </AppText>
          <AppText size="small" tone="muted">
            {body}
          </AppText>
        </View>
      </ScrollView>
      <View style={styles.buttons}>
        <PrevButton label={t.prev} disabled={index === 0} onPress={props.onBack} />
        <NextButton
          label={index === steps.length - 1 ? t.done : t.next}
          still={props.still}
          onPress={props.onNext}
        />
      </View>
    </Animated.View>
  );
}

/** Hidden from screen readers, which read the number of the step instead. */
function Dots({ children }: { children: ReactNode }) {
  return (
    <View aria-hidden style={styles.dots}>
      {children}
    </View>
  );
}

function Caret({ color, up, left }: { color: string; up: boolean; left: number }) {
  return (
    <Svg
      width={14}
      height={8}
      aria-hidden
      style={[styles.caret, { left }, up ? { top: -8 } : { bottom: -8 }]}
    >
      <Path d={up ? 'M0 8 L7 0 L14 8 Z' : 'M0 0 L7 8 L14 0 Z'} fill={color} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    // The browser would draw an outline around the whole card when it has the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
    borderRadius: Radius.card,
    padding: Space.l,
    paddingTop: 14,
    boxShadow: '0 6px 18px rgba(0,0,0,0.22)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  count: { fontSize: 11, letterSpacing: 0.6, fontVariant: ['tabular-nums'] },
  dots: { flexDirection: 'row', gap: 4 },
  // The text only scrolls if large letters leave no room for the buttons.
  text: { flexGrow: 0, flexShrink: 1 },
  words: { paddingTop: Space.s, gap: Space.xs },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10, marginTop: 14 },
  caret: { position: 'absolute' },
});
