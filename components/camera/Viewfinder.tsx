import type { ReactNode } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { OVER_PICTURE, VIEWFINDER_RADIUS } from '@/components/camera/look';
import { ScanningFrame } from '@/components/camera/ScanningFrame';
import { ViewfinderGlow } from '@/components/camera/ViewfinderGlow';
import { AppText } from '@/components/ui/AppText';
import type { Square } from '@/constants/camera-layout';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';

const { width, height } = Dimensions.get('screen');
/**
 * The width of the viewfinder's border, which is the dark area around it. It extends beyond every edge of the window.
 */
const DARK = Math.max(width, height);

interface Props {
  frame: Square;
  /** Whether the photo is being taken or cropped. */
  taking: boolean;
  children?: ReactNode;
}

/** The bright square that shows which part of the picture will be analysed. */
export function Viewfinder({ frame, taking, children }: Props) {
  const t = useTexts();
  const still = useReduceMotion();
  const side = frame.size + 2 * DARK;
  const inside = { x: 0, y: 0, size: frame.size };
  return (
    <Animated.View
      style={[
        styles.frame,
        { left: frame.x - DARK, top: frame.y - DARK, width: side, height: side },
        {
          transitionProperty: ['left', 'top', 'width', 'height'],
          transitionDuration: still ? 0 : 340,
          transitionTimingFunction: spring,
        },
      ]}
    >
      {taking ? (
        <ScanningFrame frame={inside} compact={inside} compactMode={false} />
      ) : (
        <>
          <ViewfinderGlow />
          <AppText size="small" style={styles.hint}>
            {t.viewfinderHint}
          </AppText>
          {children}
        </>
      )}
    </Animated.View>
  );
}

const spring = cubicBezier(0.3, 1.2, 0.6, 1);

const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    borderWidth: DARK,
    borderColor: 'rgba(0,0,0,0.72)',
    borderRadius: DARK + VIEWFINDER_RADIUS,
    pointerEvents: 'none',
  },
  hint: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 14,
    textAlign: 'center',
    ...OVER_PICTURE,
  },
});
