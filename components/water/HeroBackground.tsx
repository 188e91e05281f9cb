/*
 * Draws the decorative sea behind the glass as one SVG that covers its parent. The outer component
 * measures the space, and the inner one reads the scene store and redraws the shapes for each new
 * scene. It is hidden from screen readers, since it carries no information.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

import { useDrawingId } from '@/components/ui/cup-parts';
import {
  backgroundBubbles,
  beamOpacity,
  genSeaweedPath,
  genSunbeamPath,
  type Scene,
  SEAWEED_STRANDS,
  type Size,
  SUNBEAMS,
} from '@/components/water/hero-motion';
import { type ReadableStore, useStore } from '@/lib/utils/store';

/** The sea around the glass: beams of light, seaweed and bubbles. */
export function HeroBackground({ scene }: { scene: ReadableStore<Scene> }) {
  // Null until the first layout, and nothing is drawn till then, because the shapes are computed
  // from the real width and height.
  const [size, setSize] = useState<Size | null>(null);
  return (
    <View
      aria-hidden
      style={StyleSheet.absoluteFill}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
    >
      {size && (
        <Svg width={size.width} height={size.height}>
          <Sea scene={scene} size={size} />
        </Svg>
      )}
    </View>
  );
}

/**
 * Kept apart from `HeroBackground` so that the subscription to the store sits here. A tick then
 * renders the shapes but not the measuring view around them.
 */
function Sea({ scene, size }: { scene: ReadableStore<Scene>; size: Size }) {
  const now = useStore(scene);
  // The gradient is defined and referred to through the same function, so both places must use the
  // same name, `beam`.
  const id = useDrawingId();
  // The outline of a beam depends on the size alone, and the clock changes only its opacity.
  // Seaweed differs: its path is computed from the clock as well.
  const beams = SUNBEAMS.map((beam) => genSunbeamPath(beam, size));
  return (
    <>
      <Defs>
        <LinearGradient id={id('beam')} x1={0} y1={0} x2={1} y2={0}>
          <Stop offset={0} stopColor="#ffffff" stopOpacity={1} />
          <Stop offset={0.45} stopColor="#ffffff" stopOpacity={0.4} />
          <Stop offset={1} stopColor="#ffffff" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {SUNBEAMS.map((beam, index) => (
        <Path
          key={beam.phase}
          d={beams[index]}
          fill={`url(#${id('beam')})`}
          opacity={beamOpacity(beam, now.clock)}
        />
      ))}
      {SEAWEED_STRANDS.map((strand) => (
        <Path
          key={strand.phase}
          d={genSeaweedPath(strand, size, now.clock)}
          stroke={strand.color}
          strokeWidth={strand.width}
          strokeLinecap="round"
          fill="none"
        />
      ))}
      {backgroundBubbles(now, size).map(({ id: key, opacity, ...bubble }) => (
        <Circle
          key={key}
          {...bubble}
          fill="#ffffff"
          fillOpacity={opacity}
          stroke="#ffffff"
          strokeOpacity={0.6 * opacity}
          strokeWidth={0.8}
        />
      ))}
    </>
  );
}
