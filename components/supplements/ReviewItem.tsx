/*
 * Renders one recommendation of the review as a card: number, name and action on the first line,
 * then the subtype, the planned intake and the reason as far as they are given. The action selects
 * one entry of a style table, which colours the left edge, the number and the badge together.
 * Dosage, frequency and time are joined into a single line.
 */
import { StyleSheet, View } from 'react-native';

import { useDisclaimer } from '@/components/supplements/disclaimer';
import { texts } from '@/components/supplements/texts';
import { AppText, type TextTone } from '@/components/ui/AppText';
import { Explanation } from '@/components/ui/Explanation';
import { fade, Radius, Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { frequencyLabel, slotLabel } from '@/lib/supplements/labels';
import {
  actionOf,
  inCapitals,
  type ReviewAction,
  type SupplementReviewItem,
} from '@/lib/supplements/review-text';

interface ActionStyle {
  color: string;
  tone: TextTone;
  /**
   * A key into the texts and not the wording itself, so the badge follows the current language.
   */
  text: 'actionKeep' | 'actionAdjust' | 'actionAdd' | 'actionRemove';
}

/**
 * Typed by `ReviewAction`, so that a new action does not compile until it has an entry here.
 */
const REVIEW_ACTION_STYLES: Record<ReviewAction, ActionStyle> = {
  keep: { color: Status.good, tone: 'success', text: 'actionKeep' },
  adjust: { color: Status.attention, tone: 'warning', text: 'actionAdjust' },
  add: { color: '#3b82f6', tone: 'accent', text: 'actionAdd' },
  remove: { color: Status.bad, tone: 'error', text: 'actionRemove' },
};

/** What the AI advises for one supplement. */
export function ReviewItem({ item, number }: { item: SupplementReviewItem; number: number }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const { border } = useColors();
  const disclaimer = useDisclaimer();
  // The item's action passes through `actionOf` first, because the table can be indexed only by a
  // `ReviewAction`.
  const { color, tone, text } = REVIEW_ACTION_STYLES[actionOf(item.action)];
  const { name, dosage, frequency, timeOfDay, subtype, reason } = item;
  // "with_meal" names an occasion and not a time slot, so it gets its text here before `slotLabel`
  // is asked.
  const time = timeOfDay === 'with_meal' ? t.takeWithMeal : slotLabel(timeOfDay, language);
  // Empty parts are dropped before joining, so no separator is left dangling. With no dosage,
  // "daily" and "Morning" give "daily  ·  Morning". With all three empty the result is an empty
  // string, and the line is left out.
  const plan = [dosage, frequencyLabel(frequency, language), time].filter(Boolean).join('  ·  ');

  // Numbers are padded to two digits, 3 to "03", so that the names line up from card to card. A
  // number such as 12 stays as it is.
  return (
    <View style={[styles.card, { borderColor: border, borderLeftColor: color }]}>
      <View style={styles.line}>
        <AppText size="label" tone={tone} style={styles.number}>
          {String(number).padStart(2, '0')}
        </AppText>
        <AppText size="label" numberOfLines={2} style={styles.name}>
          {name}
        </AppText>
        <View style={[styles.action, { backgroundColor: fade(color, 0.12) }]}>
          <AppText size="caption" weight="bold" tone={tone}>
            {t[text].toUpperCase()}
          </AppText>
        </View>
        <Explanation about={name} info={disclaimer} />
      </View>
      {subtype && (
        <AppText size="small" tone="muted" italic>
          {subtype}
        </AppText>
      )}
      {plan && (
        <AppText size="caption" weight="semiBold" tone="muted">
          {inCapitals(plan)}
        </AppText>
      )}
      {reason && <AppText size="small">{reason}</AppText>}
    </View>
  );
}

/**
 * `borderLeftWidth` overrides `borderWidth` on that side, which leaves room for the colour of the
 * action.
 */
const styles = StyleSheet.create({
  card: { gap: Space.xs, padding: Space.m, borderWidth: 1, borderLeftWidth: 3, borderRadius: Radius.row },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  number: { fontVariant: ['tabular-nums'] },
  name: { flex: 1 },
  action: { paddingHorizontal: Space.s, paddingVertical: 2, borderRadius: 10 },
});
