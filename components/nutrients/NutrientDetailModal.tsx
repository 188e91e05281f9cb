import { type ReactNode, useDeferredValue, useState } from 'react';

import type { TrendRange } from '@/components/charts/TrendRangePills';
import { type Kept, NutrientSheet } from '@/components/nutrients/NutrientSheet';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { useLastShown } from '@/hooks/useLastShown';
import type { NutritionMetric, NutritionRow } from '@/lib/nutrition/scoring';
import type { MealRecordRow } from '@/lib/records/meals';
import { createStore } from '@/lib/utils/store';

export interface NutrientDetailModalProps {
  visible: boolean;
  title: string;
  metrics: readonly NutritionMetric[];
  userId: string | null;
  /** Today's stored totals. Null while another day is shown. */
  todayData?: NutritionRow | null;
  /** Today's meals, to list how much of a nutrient each contained. */
  meals?: readonly MealRecordRow[];
  /** Whether the shown day is today */
  isToday: boolean;
  onClose: () => void;
}

/**
 * All nutrients of a day, those that need attention first. Each can be opened to show a chart of its last recorded
 * days and, for today, the meals that contained it.
 */
export function NutrientDetailModal(props: NutrientDetailModalProps) {
  const { visible, onClose } = props;
  const shown = useLastShown(visible, props);
  const [kept] = useState<Kept>(() => ({ search: createStore(''), range: createStore<TrendRange>(7) }));
  return (
    <SwipeableModal visible={visible} onClose={onClose} label={shown.title}>
      <AfterFrame>
        <NutrientSheet {...shown} kept={kept} />
      </AfterFrame>
    </SwipeableModal>
  );
}

/** Renders the children a moment later, so that the sheet begins to slide in without them. */
function AfterFrame({ children }: { children: ReactNode }) {
  return useDeferredValue(true, false) && children;
}
