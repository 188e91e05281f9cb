/*
 * Lets the user choose an amount of water and log it. The amount is held in ml and follows the
 * suggestion until the user picks one; the unit matters only for display. Pressing the button may
 * first ask about a low amount, then hands the amount to `onDrink`. Once that succeeds, a second
 * button confirms the record, and pressing it or choosing another amount brings the first one
 * back.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { Reach } from '@/components/ui/Reach';
import { AmountPicker } from '@/components/water/AmountPicker';
import { WATER_BLUE, WATER_FILL } from '@/components/water/colors';
import { texts } from '@/components/water/texts';
import { GLASS_ML } from '@/constants/drinks/drink';
import { fmt } from '@/constants/i18n';
import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';
import { fade, Notices, Radius, Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getNutritionRules } from '@/lib/nutrition/rules';
import { confirm } from '@/lib/platform/dialog';
import { haptic } from '@/lib/platform/haptics';
import type { WaterUnit } from '@/lib/settings/units';
import { formatWater } from '@/lib/water/hydration';
import { isLowAmount, WATER_AMOUNT_MAX_ML, WATER_MUCH_ML } from '@/lib/water/page-math';

/**
 * Both pairs stand outside the component, so that each render passes the same arrays.
 */
const RECORDED = ['#16a34a', '#15803d'] as const;
const ADD = [WATER_FILL, WATER_FILL] as const;

interface Props {
  unit: WaterUnit;
  /** The suggested amount in ml; 0 if there is no suggestion. */
  recommended: number;
  /** Resolves to true when the drink is stored. */
  onDrink: (ml: number) => Promise<boolean>;
}

/** A panel to log a drink. It stays in view below the page's content. */
export function AmountPanel({ unit, recommended, onDrink }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const language = useLanguage();
  const [amount, setAmount] = useState(GLASS_ML);
  // The rules are read once, when the panel is mounted, and stay the same while it is shown.
  const [{ references }] = useState(getNutritionRules);
  // The stored amount itself and not just a flag: the button goes on naming it even when a new
  // suggestion changes `amount`.
  const [recorded, setRecorded] = useState<number | null>(null);
  const [chosen, setChosen] = useState(false);
  // `asking` spans the question and the storing, `recording` only the storing. The button
  // therefore does not look busy while the question is open.
  const asking = useOneAtATime();
  const recording = useOneAtATime();

  // An amount that the user has chosen stays until it is recorded, even if the suggestion changes.
  const [suggested, setSuggested] = useState(0);
  // State is set while rendering, so this condition has to turn false at once: `setSuggested` sees
  // to that. While `chosen` holds, the new suggestion is left alone, and it is taken over after
  // the recording.
  if (suggested !== recommended && !chosen) {
    setSuggested(recommended);
    // When the suggestion disappears, the last amount stays instead of dropping to 0.
    if (recommended > 0) setAmount(recommended);
  }

  // Used by the picker and the suggestion badge alike. Clearing `recorded` brings the add button
  // back for the new amount.
  const choose = (ml: number) => {
    setAmount(ml);
    setChosen(true);
    setRecorded(null);
  };

  const add = () =>
    asking.run(async () => {
      const amounts = {
        recommended: formatWater(recommended, unit),
        selected: formatWater(amount, unit),
      };
      // The question appears only for a low amount; any other goes straight on to the recording.
      const wanted =
        !isLowAmount(amount, recommended) ||
        (await confirm(t.waterLowAmountTitle, fmt(t.waterLowAmountMsg, amounts), {
          yes: t.waterLowAmountConfirm,
          no: t.waterLowAmountCancel,
        }));
      if (!wanted) return;
      await recording.run(async () => {
        haptic('medium');
        // If the drink was not stored, the amount and the choice stay as they are, and the user
        // can press again.
        if (!(await onDrink(amount))) return;
        setRecorded(amount);
        // From here on the panel follows the suggestion again, which may have changed with this
        // drink.
        setChosen(false);
      });
    });

  // The default list steps in only when the rules have no hydration sources at all. If the list in
  // use lacks the language, the text is empty.
  const sources = (references.hydration ?? DEFAULT_NUTRITION_RULES.references.hydration)?.[language] ?? '';
  // The notice below opens at `WATER_MUCH_ML`; from `WATER_AMOUNT_MAX_ML` on it changes both its
  // colours and its text.
  const warning = amount >= WATER_AMOUNT_MAX_ML ? Notices.bad : Notices.attention;
  return (
    <View style={[styles.panel, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <CardHeader
        title={t.waterAmountCardTitle}
        info={{
          title: t.waterAmountCardTitle,
          body: fmt(t.basedOn, { sources }),
          ctaLabel: t.understood,
        }}
        right={
          recommended > 0 && (
            <Pressable
              role="button"
              onPress={() => {
                haptic('selection');
                // This counts as a choice too, so a later suggestion does not replace the amount
                // before it is recorded.
                choose(recommended);
              }}
              hitSlop={10}
              style={({ pressed }) => [styles.badge, pressed && styles.pressed]}
            >
              <Reach x={4} y={10} />
              <Icon name="star" size={11} color={WATER_BLUE} />
              <AppText size="caption" tone="accent" weight="semiBold">
                {fmt(t.waterRecommendBadge, { amount: formatWater(recommended, unit) })}
              </AppText>
            </Pressable>
          )
        }
      />
      <AmountPicker value={amount} onChange={choose} unit={unit} />
      <Live>
        <AnimatedCollapse expanded={amount >= WATER_MUCH_ML} estimatedHeight={72}>
          <View style={[styles.notice, { backgroundColor: warning.background }]}>
            <AppText size="caption" style={{ color: warning.text }}>
              {amount >= WATER_AMOUNT_MAX_ML
                ? t.waterOverLimit355
                : fmt(t.waterOver300, { amount: formatWater(WATER_MUCH_ML, unit) })}
            </AppText>
          </View>
        </AnimatedCollapse>
      </Live>
      {recorded === null ? (
        <Button
          label={
            recording.busy ? t.waterRecordingBtn : fmt(t.waterAddBtn, { amount: formatWater(amount, unit) })
          }
          icon="plus"
          colors={ADD}
          busy={recording.busy}
          onPress={() => void add()}
        />
      ) : (
        <Button
          label={fmt(t.waterRecordedContinue, { amount: formatWater(recorded, unit) })}
          icon="check"
          colors={RECORDED}
          onPress={() => setRecorded(null)}
        />
      )}
    </View>
  );
}

/**
 * Colours that depend on the theme or the amount are set in the component, since these styles are
 * created only once.
 */
const styles = StyleSheet.create({
  panel: {
    paddingHorizontal: Space.l,
    paddingTop: Space.m,
    paddingBottom: Space.m,
    gap: Space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: fade(WATER_BLUE, 0.12),
  },
  pressed: { opacity: 0.6 },
  notice: { padding: 10, borderRadius: Radius.row },
});
