/*
 * Lays a full-size overlay over home and places a spotlight, tap areas and the explaining card on
 * it. `useTour` supplies the step shown, its hole and the motion values; this component turns the
 * hole into positions. Sizes flow back: the overlay's layout and the card's reported height are
 * kept in state, and a change of either leads to a new placement.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type LayoutRectangle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Callout } from '@/components/home-tour/Callout';
import { Spotlight } from '@/components/home-tour/Spotlight';
import { useTour } from '@/components/home-tour/useTour';
import { Backdrop } from '@/components/ui/Overlay';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { HomeTourRequest } from '@/lib/home-tour/host';
import { CALLOUT_GAP, placeCallout } from '@/lib/home-tour/spotlight';

/** Height kept free at the top and the bottom of the screen */
const EDGE_MARGIN = 8;

interface Props extends HomeTourRequest {
  /** Called with true once the tour covers the tabs, and with false when it is gone. */
  onCover: (covers: boolean) => void;
}

/** Guides a new user through home: darkens everything but one view at a time, and explains that view. */
export function HomeFeatureTour({ onCover, ...request }: Props) {
  const still = useReduceMotion();
  const insets = useSafeAreaInsets();
  const overlay = useRef<View>(null);
  const [measured, setMeasured] = useState<LayoutRectangle | null>(null);
  const window = useWindowDimensions();
  // Until the first layout the window's size stands in for the overlay's.
  const size = measured ?? window;
  const [calloutHeight, setCalloutHeight] = useState(0);
  // Both are y positions, not heights. In an overlay 800 high with insets of 47 and 34 they are 55
  // and 758, which leaves the card at most 703.
  const room = { top: insets.top + EDGE_MARGIN, bottom: size.height - insets.bottom - EDGE_MARGIN };
  const { motion, shown, busy, next, back } = useTour({
    ...request,
    overlay,
    room,
    calloutHeight,
    still,
  });

  // Lets the effect call the current `onCover` without depending on it. As a dependency, a new
  // function at each render would report false and true again in the middle of the tour.
  const cover = useEffectEvent(onCover);
  useEffect(() => {
    cover(true);
    return () => cover(false);
  }, []);

  // An overlay 390 wide gives a card of 358 at left 16; one of 800 gives the full 440 at left 180.
  const width = Math.min(size.width - 32, 440);
  const left = (size.width - width) / 2;
  const hole = shown?.hole;
  const placement = hole ? placeCallout(hole, room, calloutHeight) : 'dock';
  // A card above the hole is anchored by its bottom edge, so it grows upwards, away from the lit
  // view, when its text is longer.
  const standing = {
    below: hole && { top: hole.y + hole.height + CALLOUT_GAP },
    above: hole && { bottom: size.height - hole.y + CALLOUT_GAP },
    dock: { bottom: insets.bottom + 16 },
  }[placement];

  // Later children lie on top: the tap area over the hole, which moves the tour on, has to follow
  // the plain backdrop, and the card comes last. `collapsable` is off so that Android keeps a
  // native view behind the ref.
  return (
    <View
      ref={overlay}
      collapsable={false}
      onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout)}
      style={styles.window}
    >
      <Spotlight {...motion} reach={size.width + size.height} />
      <Backdrop />
      {hole && (
        <View style={[styles.hole, { left: hole.x, top: hole.y, width: hole.width, height: hole.height }]}>
          <Backdrop onPress={next} />
        </View>
      )}
      {shown && hole && (
        <Callout
          {...motion}
          steps={request.steps}
          index={shown.index}
          placement={placement}
          pointsAt={hole.x + hole.width / 2 - left}
          width={width}
          maxHeight={room.bottom - room.top}
          style={{ left, ...standing }}
          busy={busy}
          still={still}
          onNext={next}
          onBack={back}
          onHeight={setCalloutHeight}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  window: { ...StyleSheet.absoluteFill, zIndex: 1000 },
  hole: { position: 'absolute' },
});
