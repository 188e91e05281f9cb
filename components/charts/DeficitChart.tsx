import { useWindowDimensions } from 'react-native';

import { ChartFrame } from '@/components/charts/ChartFrame';
import { Bars, GoalLine } from '@/components/charts/parts';
import { UNJUDGED } from '@/components/ui/balance-tones';
import { Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { DeficitHistoryPoint } from '@/lib/home/deficit-history';

export interface DeficitChartProps {
  /** Oldest first. */
  data: readonly DeficitHistoryPoint[];
  /** Deficit to reach each day, in kcal. Null without such a goal. */
  goalGap: number | null | undefined;
  /** Whether the bars have a neutral colour instead of one for good or bad days. */
  unjudged: boolean;
  height: number;
}

const GOAL = '#a855f7';
/** Largest width of a day, in points. The space beside the plot is as wide as `BESIDE_PLOT` days. */
const COLUMN = 20;
const BESIDE_PLOT = 6;

/** A bar for each day: up for a deficit, down for a surplus. */
export function DeficitChart({ data, goalGap, unjudged, height }: DeficitChartProps) {
  const t = useTexts();
  const { width } = useWindowDimensions();
  const goal = unjudged ? 0 : Math.max(0, goalGap ?? 0);
  const limit = Math.max(100, goal, ...data.map(({ deficit }) => Math.abs(deficit)));
  // If there are only a few days, they are centred.
  const free = Math.max(0, width / COLUMN - BESIDE_PLOT - data.length);
  const edge = (free + 1) / 2;
  const marks = data.map(({ deficit }, day) => ({
    x: day,
    y: deficit,
    color: unjudged ? UNJUDGED.shape : deficit < 0 ? Status.bad : Status.good,
  }));
  const dayOf = ({ date }: DeficitHistoryPoint) => date.slice(5);
  const ends = data.length > 1 ? [0, data.length - 1] : [0];
  return (
    <ChartFrame
      label={t.netDeficit}
      x={[-edge, data.length - 1 + edge]}
      y={[data.some(({ deficit }) => deficit < 0) ? -limit : 0, limit]}
      xLabels={ends.map((at) => ({ at, text: dayOf(data[at]) }))}
      readings={data.map((point, day) => ({
        ...marks[day],
        when: dayOf(point),
        value: `${point.deficit < 0 ? '' : '+'}${point.deficit} kcal`,
      }))}
      marker={(day) => <Bars marks={[marks[day]]} />}
      height={height}
    >
      <Bars marks={marks} opacity={0.55} />
      {goal > 0 && <GoalLine at={goal} color={GOAL} />}
    </ChartFrame>
  );
}
