/*
 * Lays out a meal for being captured as a picture: a gradient plate with the photo or an icon,
 * then the type and date, name, energy, three macronutrients, an excerpt of the review, and a
 * footer with the app's name and address. Everything is drawn from the meal row and the photo path
 * that come in as props, apart from the review, which a hook supplies for the meal. The view
 * handed out through the ref is what the share modal captures, so whatever is drawn inside it ends
 * up in the picture.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { CutleryIcon } from '@/components/meals/CutleryIcon';
import { reviewExcerpt } from '@/components/meals/review-excerpt';
import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { FitText } from '@/components/ui/FitText';
import type { AppLocale } from '@/constants/i18n';
import { getMealLabel } from '@/constants/meal-types';
import { AppFonts, fade, OnDark, Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { WEB_ADDRESS } from '@/lib/config';
import { monthName } from '@/lib/dates/month';
import { shortGrams } from '@/lib/meals/amounts';
import { useMealReview } from '@/lib/meals/meal-review';
import type { MealRecordRow } from '@/lib/records/meals';
import { round } from '@/lib/utils/round';

/**
 * Fixed, so that the picture does not depend on the width of the screen. The share modal gives its
 * row of buttons the same width, which keeps them in line with the card's edges.
 */
export const CARD_WIDTH = 330;

interface Props {
  /**
   * Has to end up on the outermost view of the card, because the capture takes that view and what
   * is inside it.
   */
  ref: Ref<View>;
  meal: MealRecordRow;
  photo?: string;
}

/** A meal as a picture to share. The card is dark in both themes. */
export function ShareCard({ ref, meal, photo }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  // At most two sentences and 130 characters, so a long review cannot stretch the card. An empty
  // string means that there is nothing to quote, and the whole review box is then left out.
  const excerpt = reviewExcerpt(useMealReview(meal));
  // Label and grams of each box, in the order shown. The label is also the React key, so the three
  // labels must differ in every language.
  const macros = [
    [t.protein, meal.protein],
    [t.netCarbs, meal.carbs],
    [t.fatNutrient, meal.fat],
  ] as const;
  // The root view has collapsable set to false because Android may otherwise drop a plain layout
  // view from the native tree, and the capture needs a native view. The plate is 208 points high
  // with a photo and 128 without. The icon is drawn in both cases, and the photo lies on top of
  // it.
  return (
    <View ref={ref} testID="share-card" collapsable={false} style={styles.card}>
      <LinearGradient colors={['#1e1b4b', '#0f172a']} style={StyleSheet.absoluteFill} />
      <BrandGradient
        diagonal
        colors={['#4338ca', '#6d28d9']}
        style={[styles.plate, { height: photo ? 208 : 128 }]}
      >
        <CutleryIcon />
        {photo && <AuthImage captured path={photo} style={StyleSheet.absoluteFill} />}
      </BrandGradient>
      <View style={styles.body}>
        <View style={styles.line}>
          {meal.meal_type && (
            <AppText size="caption" weight="semiBold" style={styles.type}>
              {getMealLabel(meal.meal_type, locale)}
            </AppText>
          )}
          <AppText size="caption" style={styles.quiet}>
            {shortDate(new Date(meal.created_at), locale)}
          </AppText>
        </View>
        <AppText tone="onAccent" numberOfLines={2} style={styles.name}>
          {meal.food_name}
        </AppText>
        <AppText style={styles.energy}>
          {round(meal.calories ?? 0)}
          <AppText style={styles.unit}> kcal</AppText>
        </AppText>
        <View style={styles.macros}>
          {macros.map(([label, grams]) => (
            <View key={label} style={styles.macro}>
              <FitText tone="onAccent" size="label">{`${shortGrams(grams)}g`}</FitText>
              <FitText size="caption" style={styles.quiet}>
                {label}
              </FitText>
            </View>
          ))}
        </View>
        {excerpt !== '' && (
          <View style={styles.review}>
            <AppText weight="bold" style={styles.reviewLabel}>
              {t.shareCardReviewLabel.toUpperCase()}
            </AppText>
            <AppText size="small" style={styles.reviewText}>
              {excerpt}
            </AppText>
          </View>
        )}
        <View style={styles.footer}>
          <View style={styles.brand}>
            <AppText tone="onAccent" weight="xBold" size="label">
              Zuruvuz
            </AppText>
            <AppText style={[styles.quiet, styles.tagline]}>{t.shareCardTagline}</AppText>
          </View>
          <AppText style={styles.address}>{WEB_ADDRESS}</AppText>
        </View>
      </View>
    </View>
  );
}

/** "Mar 5", "3月5日". */
function shortDate(at: Date, locale: AppLocale): string {
  // getMonth counts from zero, so 1 is added: September comes as 8 and is looked up as 9. Month
  // and day are those of the device's time zone, so a meal eaten near midnight can show another
  // date on a phone elsewhere.
  const month = monthName(at.getMonth() + 1, locale);
  // In Chinese the month's name is used whole and the day follows without a space. In other
  // languages the name is cut to three letters, so "September" becomes "Sep".
  return locale === 'zh' ? `${month}${at.getDate()}日` : `${month.slice(0, 3)} ${at.getDate()}`;
}

/**
 * Fixed colours instead of theme colours, since the card keeps its dark look. The fainter shades
 * below are made from them with fade.
 */
const WHITE = '#ffffff';
const AMBER = '#fbbf24';

/**
 * The hidden overflow on the card cuts the gradients and the photo to its rounded corners, which
 * they would otherwise cover.
 */
const styles = StyleSheet.create({
  card: { width: CARD_WIDTH, borderRadius: 24, overflow: 'hidden' },
  plate: { alignItems: 'center', justifyContent: 'center' },
  body: { padding: 18, gap: Space.s },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  type: {
    color: OnDark.lightAccent,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: fade(OnDark.lightAccent, 0.35),
    backgroundColor: fade(OnDark.lightAccent, 0.12),
    overflow: 'hidden',
  },
  quiet: { color: fade(WHITE, 0.6) },
  name: { fontSize: 21, lineHeight: 28, fontFamily: AppFonts.xBold },
  energy: { fontSize: 34, lineHeight: 42, fontFamily: AppFonts.xBold, color: AMBER },
  unit: { fontSize: 15, fontFamily: AppFonts.semiBold, color: fade(AMBER, 0.75) },
  macros: { flexDirection: 'row', gap: Space.s },
  macro: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: Space.s,
    paddingHorizontal: Space.xs,
    borderRadius: Radius.row,
    backgroundColor: fade(WHITE, 0.07),
  },
  review: {
    marginTop: Space.xs,
    padding: Space.m,
    gap: Space.xs,
    borderLeftWidth: 3,
    borderLeftColor: OnDark.accent,
    borderRadius: Space.s,
    backgroundColor: fade(WHITE, 0.05),
  },
  reviewLabel: { fontSize: 11, lineHeight: 15, letterSpacing: 1.5, color: OnDark.lightAccent },
  reviewText: { color: fade(WHITE, 0.85) },
  footer: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    gap: Space.s,
    marginTop: Space.s,
    paddingTop: Space.m,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: fade(WHITE, 0.2),
  },
  brand: { flexShrink: 1 },
  tagline: { fontSize: 11, lineHeight: 16 },
  address: { fontSize: 12, lineHeight: 16, color: OnDark.lightAccent },
});
