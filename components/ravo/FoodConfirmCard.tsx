/*
 * Shows a food's name and amount and asks whether to record it, and under which meal. The chosen
 * meal lives in local state: it starts as the suggestion, changes through a dialog opened from the
 * chip, and leaves the card only as the argument of `onConfirm`. Storing is up to the parent,
 * which reports it back through `busy`. Food that is only water takes a shorter path without a
 * choice of meal.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { ConversationCard } from '@/components/ravo/ConversationCard';
import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { DialogCard } from '@/components/ui/DialogCard';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { getMealLabel, MEAL_TYPES, type MealType } from '@/constants/meal-types';
import { fade, Space } from '@/constants/theme';
import { useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { waterText } from '@/lib/meals/amounts';
import type { FoodData } from '@/lib/nutrition/food-record';

interface Props {
  foodData: FoodData;
  /** The choice with which the card appears. Later changes have no effect. */
  suggestedMealType: MealType;
  /** Whether the meal is being stored. */
  busy?: boolean;
  /**
   * Receives the meal chosen at the time of the press. For water the chip is not drawn, so this is
   * still the suggested meal.
   */
  onConfirm: (mealType: MealType) => void;
  onSkip: () => void;
}

/** Offers to record a food that the user has mentioned to Ravo. */
export function FoodConfirmCard({ foodData, suggestedMealType, busy = false, onConfirm, onSkip }: Props) {
  const t = useTexts(texts);
  const language = useLanguage();
  // The prop is read only at the first render. To offer another food with its own suggestion, the
  // parent has to mount a new card, for example through a different `key`.
  const [mealType, setMealType] = useState(suggestedMealType);
  const [chooses, setChooses] = useState(false);
  const label = getMealLabel(mealType, language);
  const { isWaterOnly } = foodData;
  const waterUnit = useWaterUnit();
  // Picking a meal also closes the dialog, whereas cancelling closes it and leaves the meal as it
  // was.
  const choose = (type: MealType) => {
    setMealType(type);
    setChooses(false);
  };
  // Rebuilt at each render, so the check mark follows `mealType`. Other entries get three spaces
  // in its place to keep the labels roughly aligned. With lunch chosen, its entry starts with `✓ `
  // and dinner's with spaces.
  const choices = MEAL_TYPES.map(({ type }) => ({
    label: `${type === mealType ? '✓ ' : '   '}${getMealLabel(type, language)}`,
    onPress: () => choose(type),
  }));

  return (
    <ConversationCard>
      <AppText weight="semiBold" numberOfLines={1} style={styles.name}>
        {foodData.name}
      </AppText>
      <AppText size="caption" style={styles.amount} numberOfLines={1}>
        {isWaterOnly
          ? waterText(foodData.water, waterUnit)
          : `${foodData.portion ? `${foodData.portion} · ` : ''}${t.about} ${foodData.calories} kcal`}
      </AppText>
      <View style={styles.actions}>
        {/* Water belongs to no meal. */}
        {!isWaterOnly && (
          <Pressable
            role="button"
            aria-label={`${t.ravoFoodMealType}: ${label}`}
            onPress={() => setChooses(true)}
            style={styles.chip}
          >
            <Reach y={6} />
            <AppText size="small" style={styles.chipText}>
              {label}
            </AppText>
            <Icon name="angle-down" size={14} color={RavoColors.lightAccent} />
          </Pressable>
        )}
        <View style={styles.gap} />
        <Button
          small
          kind="plain"
          color={RavoColors.muted}
          label={t.ravoFoodSkip}
          disabled={busy}
          onPress={onSkip}
        />
        <Button small label={t.ravoFoodConfirm} busy={busy} onPress={() => onConfirm(mealType)} />
      </View>
      {/* The app's alert would be light in the light theme, but this page is always dark. */}
      <DialogCard
        asks
        visible={chooses}
        title={t.ravoFoodMealType}
        onClose={() => setChooses(false)}
        actions={[...choices, { label: t.cancel, kind: 'cancel', onPress: () => setChooses(false) }]}
      />
    </ConversationCard>
  );
}

/**
 * `gap` is an empty stretching view that pushes the two buttons to the right edge. It stays in
 * place for water too, so the buttons do not move when the chip is absent.
 */
const styles = StyleSheet.create({
  name: { fontSize: 15, lineHeight: 21 },
  amount: { color: RavoColors.muted },
  actions: { flexDirection: 'row', alignItems: 'center', marginTop: Space.s },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingHorizontal: Space.m,
    borderRadius: 16,
    backgroundColor: fade(RavoColors.accent, 0.18),
  },
  chipText: { color: RavoColors.lightAccent },
  gap: { flex: 1 },
});
