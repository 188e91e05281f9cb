/*
 * Lets the user set a target weight on a ruler and a target date in a row, then shows the
 * resulting plan. Weights are kept in kg throughout and converted only for display and for the
 * ruler. The answers go through `aimOf` before they are shown, so the figures follow its result
 * rather than the raw props. On mount, a missing target weight is filled in by an effect; the plan
 * appears once both a weight and a date are stored.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { LossCaution } from '@/components/onboarding/steps/Caution';
import { GroupTitle } from '@/components/onboarding/steps/GroupTitle';
import { LossPlan } from '@/components/onboarding/steps/LossPlan';
import { ScrollPage } from '@/components/onboarding/steps/page';
import { TargetDateRow } from '@/components/onboarding/steps/TargetDateRow';
import { lossTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { RulerSlider } from '@/components/ui/RulerSlider';
import { useRulerKey } from '@/components/ui/useRulerKey';
import { fmt } from '@/constants/i18n';
import { AppFonts, Radius, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { firstTargetDay, keepsWeight } from '@/lib/nutrition/limits';
import type { Answers } from '@/lib/onboarding/answers';
import type { BodyAnswers } from '@/lib/onboarding/choices';
import {
  clampTargetWeight,
  defaultTargetWeight,
  kgOfLoss,
  lossIn,
  targetWeightLimits,
} from '@/lib/onboarding/flex-loss';
import { ageOf, aimOf } from '@/lib/onboarding/goal-plan';
import { round } from '@/lib/utils/round';

/**
 * Picks the body answers and the few others that the calculations read, so that the same props can
 * be spread unchanged into the caution, the ruler and the plan.
 */
export interface FlexibleLossProps extends Pick<
  Answers,
  keyof BodyAnswers | 'gender' | 'activityLevel' | 'weightUnit' | 'targetWeight' | 'targetDate'
> {
  setTargetWeight: (kg: number) => void;
  setTargetDate: (date: string) => void;
}

/** Asks for a weight to reach, and by when. */
export function GoalDetailsFlexibleLoss(props: FlexibleLossProps) {
  // An empty `targetDate` hides the plan and reaches the date row as it is. Once a date is set,
  // the row shows the one from `aim` instead.
  const { weight, height, weightUnit: unit, targetWeight, targetDate, setTargetDate } = props;
  const t = useTexts(lossTexts);
  const c = useTokens();
  // Falls back to the current time if the day's text cannot be parsed, so the calculations below
  // always have a date.
  const now = parseLocalDate(useToday()) ?? new Date();
  // Used only for the note about the lowest weight. With a floor of 50 kg, a target of 50.05 still
  // counts as the lowest, while 50.1 does not.
  const { bmiFloor } = targetWeightLimits(weight, height);
  const suggested = defaultTargetWeight(weight, height);
  // Puts the suggestion in place of a missing weight, so the first render already has figures,
  // before the effect has stored anything.
  const aim = aimOf({ ...props, targetWeight: targetWeight ?? suggested }, now);
  const target = aim.targetWeight ?? suggested;
  // When true, there is no ruler and no note about the lowest weight, and the line under the
  // figure uses the text for keeping the weight.
  const isFixed = keepsWeight({ weight, height, age: ageOf(props, now) });

  // An effect event reads the current props without making them dependencies of the effect. It
  // stores `target`, the weight on screen, and leaves an existing answer alone.
  const storeSuggested = useEffectEvent(() => {
    if (targetWeight === null) props.setTargetWeight(target);
  });
  // The empty list makes this run on mount only, so later changes of the weight or height do not
  // trigger it.
  useEffect(() => storeSuggested(), []);

  // Keeps one decimal even for whole numbers, so the large figure does not change its format while
  // the ruler moves. The difference and the lb form of the limit use it too.
  const shown = (kg: number) => round(lossIn(unit, kg), 1).toFixed(1);
  // Allows for rounding: on a scale of 0.1 lb, the lowest mark can be slightly above the limit.
  const isLowest = !isFixed && targetWeight !== null && target <= bmiFloor + 0.05;
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <View style={styles.first}>
        <GroupTitle>{t.targetWeight}</GroupTitle>
      </View>
      <View style={[styles.card, c.cardShadow, { backgroundColor: c.surface }]}>
        <View style={styles.figures}>
          <AppText style={[styles.figure, { color: c.text }]}>{shown(target)}</AppText>
          <AppText style={[styles.unit, { color: c.sub }]}>{unit}</AppText>
        </View>
        {!isFixed && <TargetRuler {...props} target={target} />}
        <AppText style={[styles.toLose, { color: c.accentText }]}>
          {fmt(isFixed ? t.toKeep : target > weight ? t.toGain : t.toLose, {
            amount: shown(Math.abs(weight - target)),
            unit,
          })}
        </AppText>
      </View>
      <LossCaution {...props} />
      <AppText style={[styles.note, { color: c.sub }]}>{t.limit}</AppText>
      {isLowest && (
        <AppText style={[styles.note, styles.lowest]}>
          {fmt(t.lowest, { weight: unit === 'lb' ? `${shown(bmiFloor)} lb` : `${bmiFloor} kg` })}
        </AppText>
      )}
      <GroupTitle>{t.targetDate}</GroupTitle>
      <TargetDateRow
        date={targetDate && (aim.targetDate ?? '')}
        earliest={firstTargetDay(target, weight, now)}
        onDate={setTargetDate}
      />
      {targetWeight !== null && targetDate !== '' && <LossPlan {...props} />}
    </ScrollPage>
  );
}

/**
 * Turns ruler positions into stored weights. The slider takes only an initial value, so a target
 * that changes elsewhere can reach it only by mounting it anew under another key.
 */
function TargetRuler(props: FlexibleLossProps & { target: number }) {
  const { weight, height, weightUnit: unit, target, setTargetWeight } = props;
  const t = useTexts(lossTexts);
  const { lowest, highest } = targetWeightLimits(weight, height);
  const dark = useColorScheme() === 'dark';
  const ruler = useRulerKey(target);
  // Rounding can put an end of the scale slightly outside the real limit: a lowest weight of 50.04
  // kg gives a mark at 50.0. This is why the chosen value still has to be clamped.
  const [min, max] = [lowest, highest].map((kg) => round(lossIn(unit, kg), 1));
  return (
    <RulerSlider
      // The ruler's ends depend on the weight and the height, which other pages ask for.
      key={[unit, min, max, ruler.key].join()}
      label={t.targetWeight}
      initialValue={lossIn(unit, target)}
      min={min}
      max={max}
      highlightFrom={max}
      dark={dark}
      unitLabel={unit}
      onChange={(value) => {
        // Converts to kg before clamping, because the limits are computed from the weight and
        // height in metric form.
        const kg = clampTargetWeight(kgOfLoss(unit, value), weight, height);
        // Reports the clamped weight, the same number that returns as `target`, so that the hook
        // can relate that change to this ruler. Keep it equal to the value stored next.
        ruler.reported(kg);
        setTargetWeight(kg);
      }}
    />
  );
}

/**
 * The card clips its content, so the ruler cannot stick out over the rounded corners.
 */
const styles = StyleSheet.create({
  // The page's title already has a distance of its own.
  first: { marginTop: -20 },
  card: { paddingTop: 14, paddingBottom: 16, borderRadius: Radius.setupCard, overflow: 'hidden' },
  figures: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'center', gap: 6 },
  figure: { fontSize: 42, lineHeight: 52, fontFamily: AppFonts.xBold, fontVariant: ['tabular-nums'] },
  unit: { fontSize: 18, fontFamily: AppFonts.bold },
  toLose: { marginTop: 8, textAlign: 'center', fontSize: 14, fontFamily: AppFonts.bold },
  note: { marginTop: 10, fontSize: 12.5, lineHeight: 19 },
  lowest: { marginTop: 4, color: Status.bad },
});
