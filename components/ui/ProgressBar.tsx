import { View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useGlide } from '@/components/ui/useGlide';
import { useColors } from '@/hooks/useTheme';
import { clamp } from '@/lib/utils/clamp';

interface Props {
  /** The share reached, from 0 to 1. Higher values fill the whole bar. */
  progress: number;
  color?: string;
  /** Colour of the unfilled part. */
  track?: string;
  height?: number;
  /** What is measured, read out by screen readers. Left out where a text beside the bar says the same. */
  label?: string;
}

/** A bar that fills from the left. */
export function ProgressBar({ progress, color, track, height = 6, label }: Props) {
  const colors = useColors();
  const grow = useGlide('width', 300);
  const percent = clamp(progress || 0, 0, 1) * 100;
  const meaning = label
    ? ({
        role: 'progressbar',
        'aria-label': label,
        'aria-valuemin': 0,
        'aria-valuemax': 100,
        'aria-valuenow': Math.round(percent),
      } as const)
    : { 'aria-hidden': true };
  const shape = { height, borderRadius: height / 2 };
  return (
    <View {...meaning} style={[shape, { backgroundColor: track ?? colors.track, overflow: 'hidden' }]}>
      <Animated.View style={[shape, grow, { width: `${percent}%`, backgroundColor: color ?? colors.tint }]} />
    </View>
  );
}
