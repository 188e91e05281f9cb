/*
 * Unfolds the details of the selected meal and keeps them rendered while the panel folds up again.
 * `CollapsiblePanel` holds the meal on show in its own state, because the `meal` prop is already
 * null when closing starts. Each meal gets its own `ComingIn`, which fades and slides the details
 * in unless that meal opened the panel. `MealDetails` renders the name, portion, nutrients and
 * review, and a tap leads to the meal manager.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { portionText } from '@/components/home/diet/portion-text';
import { MealReviewExpander } from '@/components/meals/MealReviewExpander';
import { AnimatedCollapse, COLLAPSE_COLLAPSE_MS } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit, useTextScale } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { kcalText, shortGrams } from '@/lib/meals/amounts';
import type { MealRecordRow } from '@/lib/records/meals';

interface Props {
  /** The selected meal. Null closes the panel. */
  meal: MealRecordRow | null;
  userId: string;
  onShare: (meal: MealRecordRow) => void;
  /** Called when the review has opened. */
  onOpened: () => void;
}

/** The details of a meal, with the AI's review. */
export function CollapsiblePanel({ meal, ...props }: Props) {
  // Follows `meal`, but outlives it by the time of the collapse. Without it the panel would be
  // empty as soon as it starts to close.
  const [shown, setShown] = useState(meal);
  // Set during rendering, so React renders again before anything old is painted. The comparison is
  // by object: a new row for the same meal updates the details, and since the key is its id, they
  // are not mounted again.
  if (meal && meal !== shown) setShown(meal);
  /** Id of the meal that opened the panel. Only the meals selected after it have an entrance animation of their own. */
  const [first, setFirst] = useState(meal?.id);
  // `shown` still has the value from before the line above, so this is true only when the panel
  // was empty. Example: opening with meal A sets `first` to A. Choosing B then finds A in `shown`,
  // so `first` stays A and B is animated.
  if (meal && !shown) setFirst(meal.id);

  // Empties the panel once the collapse has had its time. Selecting a meal before that clears the
  // timer, which would otherwise remove the new details.
  useEffect(() => {
    if (meal) return;
    const closed = setTimeout(() => setShown(null), COLLAPSE_COLLAPSE_MS);
    return () => clearTimeout(closed);
  }, [meal]);

  return (
    <AnimatedCollapse expanded={meal !== null} estimatedHeight={220}>
      {shown && (
        <ComingIn key={shown.id} still={shown.id === first}>
          <MealDetails meal={shown} {...props} />
        </ComingIn>
      )}
    </AnimatedCollapse>
  );
}

/**
 * Relies on the caller's key: a new id mounts it again, and `progress` starts anew.
 */
function ComingIn({ still, children }: { still: boolean; children: ReactNode }) {
  // A still one starts at the end value, so the timing below has nothing to move and only the
  // panel's unfolding is seen.
  const progress = useSharedValue(still ? 1 : 0);
  useEffect(() => {
    progress.set(withTiming(1, { duration: 240, easing: Easing.out(Easing.cubic) }));
  }, [progress]);
  // The content rises by 8 while it fades in. Halfway, at 0.5, it is 4 below its place and half
  // visible.
  const style = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: 8 * (1 - progress.get()) }],
  }));
  return <Animated.View style={style}>{children}</Animated.View>;
}

function MealDetails({ meal, userId, onShare, onOpened }: Props & { meal: MealRecordRow }) {
  const t = useTexts();
  const colors = useColors();
  const textScale = useTextScale();
  const router = useRouter();
  const name = meal.food_name ?? '';
  const portion = portionText(meal.food_portion, name);
  // One list for the columns and the spoken label, so both have the same values in the same order.
  // The labels are also the keys of the columns and must differ from each other.
  const figures = [
    [t.calories, kcalText(meal.calories)],
    [t.protein, `${shortGrams(meal.protein)} g`],
    [t.netCarbs, `${shortGrams(meal.carbs)} g`],
    [t.fatNutrient, `${shortGrams(meal.fat)} g`],
  ];
  // The whole row is read as one label, so the columns are hidden from screen readers. Empty parts
  // are filtered out: without a name or portion, the text starts with the calories instead of
  // stray commas.
  const spoken = [name, portion, ...figures.map((figure) => figure.join(' '))].filter(Boolean).join(', ');
  return (
    <RowButton
      divided
      label={spoken}
      onPress={() => router.push(`/meal-manager?highlight=${meal.id}`)}
      style={[styles.panel, { backgroundColor: colors.inputBackground, borderColor: colors.border }]}
    >
      <View style={styles.line}>
        <RowName style={styles.title}>
          <AppText size="label" numberOfLines={textScale > 1 ? 2 : 1} style={styles.name}>
            {name}
          </AppText>
          {portion && (
            <AppText size="caption" tone="muted" numberOfLines={1} style={styles.portion}>
              {portion}
            </AppText>
          )}
        </RowName>
        <IconButton icon="share-alt" size={14} label={t.shareAction} onPress={() => onShare(meal)} />
        <Icon name="chevron-right" size={12} color={colors.icon} />
      </View>
      <View aria-hidden style={styles.line}>
        <TextLimit>
          {figures.map(([label, value]) => (
            <View key={label} style={styles.figure}>
              <FitText size="body" weight="bold">
                {value}
              </FitText>
              <FitText size="caption" tone="muted">
                {label}
              </FitText>
            </View>
          ))}
        </TextLimit>
      </View>
      <MealReviewExpander meal={meal} userId={userId} onOpened={onOpened} />
    </RowButton>
  );
}

/**
 * `title` takes the free width and pushes the share button and the arrow to the right edge. The
 * equal `flex` of the figures gives four columns of the same width, whatever their numbers.
 */
const styles = StyleSheet.create({
  panel: {
    marginTop: Space.m,
    marginHorizontal: Space.l,
    padding: Space.m,
    gap: Space.m,
    borderRadius: Radius.control,
    borderWidth: 1,
    overflow: 'hidden',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Space.s },
  name: { flexShrink: 1 },
  // The portion does not shrink, so a long name leaves room for it.
  portion: { flexShrink: 0, maxWidth: '45%' },
  figure: { flex: 1, alignItems: 'center' },
});
