import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { QuizLayout } from '@/components/onboarding/kit';
import {
  Figure,
  MeasureCard,
  UnitMark,
  UnitSwitch,
  WEIGHT_UNITS,
} from '@/components/onboarding/steps/measure';
import { weightTexts } from '@/components/onboarding/steps/texts';
import { RulerSlider } from '@/components/ui/RulerSlider';
import { useRulerKey } from '@/components/ui/useRulerKey';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { onlyDecimals, typedWeight, WEIGHT_LIMITS, weightIn } from '@/lib/onboarding/measures';
import { lbToKg, lbToKgPrecise } from '@/lib/onboarding/units';
import { round } from '@/lib/utils/round';

interface Props {
  weightKg: number;
  setWeightKg: (kg: number) => void;
  unit: WeightUnit;
  setUnit: (unit: WeightUnit) => void;
  /** Whether the user has set the weight. Until then it is a first guess. */
  touchedRef: { current: boolean };
}

/** The weight before the user has set one. It is a round number in either unit. */
const FIRST_GUESS: Record<WeightUnit, number> = { kg: 65, lb: lbToKg(160) };

export function StepWeight(props: Props) {
  const { weightKg, setWeightKg, unit, setUnit, touchedRef } = props;
  const t = useTexts(weightTexts);
  const dark = useColorScheme() === 'dark';
  const [editing, setEditing] = useState(false);
  const field = useWeightField(props);
  const ruler = useRulerKey(weightKg);
  // On a small phone, a larger margin would push the ruler out of view.
  const marginTop = useWindowDimensions().height < 700 ? 12 : 34;

  return (
    <QuizLayout title={t.title} subtitle={t.subtitle} dismissKeyboardOnTap>
      <UnitSwitch
        units={WEIGHT_UNITS}
        unit={unit}
        onUnit={(next) => {
          if (!touchedRef.current) setWeightKg(FIRST_GUESS[next]);
          setUnit(next);
        }}
      />
      <MeasureCard label={`${t.weight}: ${field.value} ${unit}`} editing={editing} setEditing={setEditing}>
        <Figure
          {...field}
          editing={editing}
          label={t.weight}
          clean={onlyDecimals}
          maxLength={5}
          decimal
          autoFocus
        />
        <UnitMark>{unit}</UnitMark>
      </MeasureCard>
      <View style={[styles.ruler, { marginTop }]}>
        <RulerSlider
          key={`${unit}-${ruler.key}`}
          label={t.weight}
          initialValue={weightIn(unit, weightKg)}
          {...WEIGHT_LIMITS[unit]}
          unitLabel={unit}
          dark={dark}
          onChange={(value) => {
            const kg = unit === 'lb' ? lbToKgPrecise(value) : value;
            touchedRef.current = true;
            ruler.reported(kg);
            setWeightKg(kg);
          }}
        />
      </View>
    </QuizLayout>
  );
}

/** The text of the weight field. A typed text is stored when the field loses the focus. */
function useWeightField({ weightKg, setWeightKg, unit, touchedRef }: Props) {
  // A typed text is only valid for the weight and unit over which it was typed. Any other change replaces it.
  const over = `${weightKg} ${unit}`;
  const [draft, setDraft] = useState({ text: '', over: '' });
  const text = draft.over === over ? draft.text : String(weightIn(unit, weightKg));
  return {
    value: text,
    onText(next: string) {
      touchedRef.current = true;
      setDraft({ text: next, over });
    },
    onBlur() {
      const kg = typedWeight(text, unit);
      if (kg === null) {
        const kept = unit === 'lb' ? round(weightIn(unit, weightKg)) : weightKg;
        setDraft({ text: String(kept), over });
      } else {
        setDraft({ text: '', over: '' });
        setWeightKg(kg);
      }
    },
  };
}

const styles = StyleSheet.create({
  // The ruler reaches the screen's edges.
  ruler: { marginHorizontal: -24 },
});
