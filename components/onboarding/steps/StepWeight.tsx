import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { QuizLayout } from '@/components/onboarding/kit';
import {
  DoneButton,
  Figure,
  FigureField,
  Figures,
  MeasureCard,
  QuickEditLink,
  UnitMark,
  UnitSwitch,
} from '@/components/onboarding/steps/measure';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { quickEditTexts, weightTexts } from '@/components/onboarding/steps/texts';
import { RulerSlider } from '@/components/ui/RulerSlider';
import { useRulerKey } from '@/components/ui/useRulerKey';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { onlyDecimals, typedWeight, WEIGHT_LIMITS, weightIn } from '@/lib/onboarding/measures';
import { lbToKg, lbToKgPrecise } from '@/lib/onboarding/units';
import { haptic } from '@/lib/platform/haptics';
import { dismissKeyboard } from '@/lib/platform/keyboard';
import { round } from '@/lib/utils/round';

interface Props extends StepProps {
  weightKg: number;
  setWeightKg: (kg: number) => void;
  unit: WeightUnit;
  setUnit: (unit: WeightUnit) => void;
  /** Whether the weight is the user's own, not our first guess. */
  touchedRef: { current: boolean };
}

/** A weight nobody has set yet becomes a round one in the other unit, too. */
const FIRST_GUESS: Record<WeightUnit, number> = { kg: 65, lb: lbToKg(160) };

const UNITS = [
  { key: 'kg', label: 'kg' },
  { key: 'lb', label: 'lb' },
] as const;

export function StepWeight(props: Props) {
  const { zh, isDark, weightKg, setWeightKg, unit, setUnit, touchedRef } = props;
  const t = textsOf(zh, weightTexts);
  const [editing, setEditing] = useState(false);
  const field = useWeightField(props);
  const ruler = useRulerKey(weightKg);

  const startEditing = () => {
    haptic('selection');
    field.reset();
    setEditing(true);
  };
  const finish = () => {
    dismissKeyboard();
    field.commit();
    setEditing(false);
  };
  const changeUnit = (next: WeightUnit) => {
    if (field.isTyped) field.commit();
    if (!touchedRef.current) setWeightKg(FIRST_GUESS[next]);
    setUnit(next);
  };

  return (
    <QuizLayout title={t.title} subtitle={t.subtitle} dismissKeyboardOnTap>
      <UnitSwitch zh={zh} units={UNITS} unit={unit} onUnit={changeUnit} />
      <MeasureCard
        isDark={isDark}
        label={`${t.weight}: ${field.text} ${unit}. ${textsOf(zh, quickEditTexts).quickEdit}`}
        onPress={editing ? undefined : startEditing}
      >
        <Figures editing={editing}>
          {editing ? (
            <FigureField
              isDark={isDark}
              label={t.weight}
              value={field.text}
              clean={onlyDecimals}
              onText={field.type}
              onBlur={field.commit}
              maxLength={5}
              decimal
              autoFocus
            />
          ) : (
            <Figure isDark={isDark}>{field.text}</Figure>
          )}
          <UnitMark isDark={isDark}>{unit}</UnitMark>
        </Figures>
        {editing ? <DoneButton zh={zh} onPress={finish} /> : <QuickEditLink zh={zh} />}
      </MeasureCard>
      <View style={styles.ruler}>
        <RulerSlider
          key={`${unit}-${ruler.key}`}
          label={t.weight}
          initialValue={weightIn(unit, weightKg)}
          {...WEIGHT_LIMITS[unit]}
          unitLabel={unit}
          dark={isDark}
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

/** The text of the weight, also while it is typed. It counts when the field loses the focus, and on "Done". */
function useWeightField({ weightKg, setWeightKg, unit, touchedRef }: Props) {
  // A text stands for the weight over which it was typed: any other change of the weight replaces it.
  const [draft, setDraft] = useState({ text: '', over: '', counts: false });
  const over = (kg: number) => `${kg} ${unit}`;
  const current = draft.over === over(weightKg) ? draft : null;
  const text = current?.text ?? String(weightIn(unit, weightKg));

  return {
    text,
    /** On the phone another control can be pressed while the field keeps the focus. */
    isTyped: current !== null && !current.counts,
    reset: () => setDraft({ text: '', over: '', counts: false }),
    type(next: string) {
      touchedRef.current = true;
      setDraft({ text: next, over: over(weightKg), counts: false });
    },
    commit() {
      // "Done" follows the loss of focus, with the text rounded by then.
      if (current?.counts) return;
      const kg = typedWeight(text, unit);
      if (kg === null) {
        const shown = unit === 'lb' ? round(weightIn(unit, weightKg)) : weightKg;
        setDraft({ text: String(shown), over: over(weightKg), counts: true });
        return;
      }
      setWeightKg(kg);
      setDraft({ text: String(weightIn(unit, kg)), over: over(kg), counts: true });
    },
  };
}

const styles = StyleSheet.create({
  // To the screen's edges.
  ruler: { marginTop: 34, marginHorizontal: -24 },
});
