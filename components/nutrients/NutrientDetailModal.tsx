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
  /** The ledger row of the day on show. */
  todayData?: NutritionRow | null;
  /** That day's meals, for what each brought of a nutrient. */
  meals?: readonly MealRecordRow[];
  /** Whether the day on show is today. */
  isToday: boolean;
  onClose: () => void;
}

/** All nutrients of a day, those that need attention first. Each opens to its meals and its last weeks. */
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

/** The sheet begins to slide in before it is filled. */
function AfterFrame({ children }: { children: ReactNode }) {
  return useDeferredValue(true, false) && children;
}
