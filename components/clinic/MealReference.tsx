/*
 * Loads the meal by its id and shows it as a row with a photo, name, time and energy. Until the
 * meal arrives the row takes no space, so the surrounding dialog can be read at once.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/clinic/texts';
import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { Icon } from '@/components/ui/Icon';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { fetchReferredMeal, type ReferredMeal } from '@/lib/clinic/referred-meal';
import { getLocalTimeString } from '@/lib/dates/local-date';
import { round } from '@/lib/utils/round';

/** The meal that a message is about. Nothing is shown if the meal has been deleted. */
export function MealReference({ mealId }: { mealId: number }) {
  const t = useTexts(texts);
  const colors = useColors();
  // Null stands both for a meal that is still loading and for one that was not found; neither
  // draws anything.
  const [meal, setMeal] = useState<ReferredMeal | null>(null);
  useEffect(() => {
    // Belongs to one run of the effect. When `mealId` changes or the row unmounts, the cleanup
    // sets it, and a slower answer for the old id can no longer replace the new meal.
    let left = false;
    void fetchReferredMeal(mealId).then((found) => {
      if (!left) setMeal(found);
    });
    return () => {
      left = true;
    };
  }, [mealId]);
  if (!meal) return null;

  const at = new Date(meal.created_at);
  // A missing value counts as 0, and then the caption shows the time alone instead of "0 kcal".
  const kcal = round(meal.calories ?? 0);
  // `getMonth` counts from zero, hence the 1: a meal on 7 March begins with "3/7". Date and time
  // follow the device's time zone.
  const time = `${at.getMonth() + 1}/${at.getDate()} ${getLocalTimeString(at)}`;
  return (
    <View style={[styles.row, { backgroundColor: fade(colors.text, 0.05) }]}>
      {meal.image_path ? (
        <AuthImage path={meal.image_path} style={styles.photo} />
      ) : (
        <View style={[styles.photo, { backgroundColor: fade(colors.tint, 0.12) }]}>
          <Icon name="cutlery" color={colors.accentText} />
        </View>
      )}
      <View style={styles.words}>
        <AppText size="caption" tone="accent" weight="semiBold">
          {t.aboutMeal}
        </AppText>
        <AppText weight="semiBold" numberOfLines={1}>
          {meal.food_name || t.mealLog}
        </AppText>
        <AppText size="caption" tone="muted">
          {kcal > 0 ? `${time} · ${kcal} kcal` : time}
        </AppText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.s,
    borderRadius: Radius.row,
  },
  photo: { width: 52, height: 52, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});
