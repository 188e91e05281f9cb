import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** Outer width and height. */
  size: number;
  stroke: number;
  /** The share reached, from 0 to 1. Above 1 the ring empties again from its start, until half of it is left at 1.5. */
  progress: number;
  color: string;
  /** Colour of the circle beneath; 'none' leaves it out. */
  track?: string;
  /** Shown in the centre of the ring. */
  children?: ReactNode;
}

/** A ring that fills clockwise from the top. */
export function ProgressRing({ size, stroke, progress, color, track, children }: Props) {
  const colors = useColors();
  const centre = size / 2;
  const radius = (size - stroke) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: centre, cy: centre, r: radius, strokeWidth: stroke, fill: 'none' };
  return (
    <View style={[styles.ring, { width: size, height: size }]}>
      <Svg aria-hidden width={size} height={size} style={styles.fromTop}>
        <Circle {...circle} stroke={track ?? colors.border} />
        {/* An arc of no length would still show its round ends. */}
        {progress > 0 && (
          <Circle
            {...circle}
            stroke={color}
            strokeLinecap="round"
            strokeDasharray={[length, length]}
            strokeDashoffset={length * (1 - Math.min(progress, 1.5))}
          />
        )}
      </Svg>
      <View style={{ maxWidth: (size - 2 * stroke) * 0.78 }}>
        <TextLimit>{children}</TextLimit>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  fromTop: { position: 'absolute', left: 0, top: 0, transform: [{ rotate: '-90deg' }] },
});
