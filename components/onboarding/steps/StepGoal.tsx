/*
 * Shows the goals as a radio group of cards, one for each entry of GOAL_MODE_CARDS. StepGoal works
 * out from the reproductive mode whether a goal may be chosen and whether it needs a caution, and
 * passes the results down as plain flags. GoalCard only draws those flags and reports a press,
 * which goes back to the caller through onSelect. The selection is owned by the caller, so a card
 * changes its look only after new props arrive.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Path } from 'react-native-svg';

import { BOLT } from '@/components/onboarding/icons';
import { ACCENT, CheckBadge, IconTile, useTokens } from '@/components/onboarding/kit';
import { Caution, noteStyle } from '@/components/onboarding/steps/Caution';
import { ScrollPage } from '@/components/onboarding/steps/page';
import { goalTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { LineDrawing } from '@/components/ui/LineDrawing';
import { GOAL_MODE_CARDS, type GoalModeCard } from '@/constants/onboarding/goal-modes';
import { AppFonts, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { canChooseGoal, isWithChild } from '@/lib/onboarding/choices';
import { haptic } from '@/lib/platform/haptics';
import type { GoalMode, ReproductiveMode } from '@/lib/tables/profile-row';

/**
 * The caller owns the selection, and null means that no goal has been chosen yet. The reproductive
 * mode is only read here, to limit and caution the goals.
 */
interface Props {
  selected: GoalMode | null;
  onSelect: (mode: GoalMode) => void;
  reproductiveMode: ReproductiveMode;
}

export function StepGoal({ selected, onSelect, reproductiveMode }: Props) {
  const t = useTexts(goalTexts);
  return (
    <ScrollPage title={t.title} subtitle={t.subtitle}>
      <View role="radiogroup" aria-label={t.title}>
        {GOAL_MODE_CARDS.map((card) => {
          // Availability is worked out again on each render, so it follows a changed reproductive
          // mode. It also masks the selection below: if flexible_loss is still stored as selected
          // but may no longer be chosen, its card is drawn without the check mark and reports
          // aria-checked as false. The stored value itself is not cleared here.
          const available = canChooseGoal(card.key, reproductiveMode);
          return (
            <GoalCard
              key={card.key}
              card={card}
              available={available}
              selected={available && card.key === selected}
              cautioned={card.key === 'flexible_loss' && isWithChild(reproductiveMode)}
              onPress={() => {
                // Runs only for an available card, because the Pressable is disabled otherwise. A
                // blocked card therefore neither vibrates nor calls onSelect.
                haptic('selection');
                onSelect(card.key);
              }}
            />
          );
        })}
      </View>
    </ScrollPage>
  );
}

/**
 * The flags are independent inputs, and the card does not check one against another. StepGoal must
 * keep the rule that a card is never selected while unavailable; cautioned may go together with
 * any of the others.
 */
interface CardProps {
  card: GoalModeCard;
  available: boolean;
  selected: boolean;
  cautioned: boolean;
  onPress: () => void;
}

/**
 * An unavailable card stays in the list, faded, with a pill in its header and the reason below its
 * points, so the user learns why the goal is blocked instead of missing it.
 */
function GoalCard({ card, available, selected, cautioned, onPress }: CardProps) {
  const t = useTexts(goalTexts);
  const c = useTokens();
  // Builds the texts of both languages and picks one with the current language as the key. The
  // texts in points also serve as React keys further down, so they must differ from each other
  // within a card.
  const { title, subtitle, points } = {
    zh: { title: card.zhTitle, subtitle: card.zhSub, points: card.zhPoints },
    en: { title: card.enTitle, subtitle: card.enSub, points: card.enPoints },
  }[useLanguage()];
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-disabled={!available}
      disabled={!available}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        c.cardShadow,
        { backgroundColor: selected ? c.selSurface : c.surface },
        !available && styles.unavailable,
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.header}>
        <IconTile>
          <GoalIcon type={card.key} color={ACCENT} size={24} />
        </IconTile>
        <AppText style={[styles.title, { color: available ? c.text : c.sub }]}>{title}</AppText>
        {selected && <CheckBadge />}
        {!available && (
          <AppText style={[styles.pill, { color: c.sub, backgroundColor: c.soft }]}>{t.unavailable}</AppText>
        )}
      </View>
      <AppText style={[styles.subtitle, { color: c.sub }]}>{subtitle}</AppText>
      {points.map((point) => (
        <View key={point} style={styles.point}>
          <View style={[styles.dot, { backgroundColor: available ? ACCENT : c.sub }]} />
          <AppText style={[styles.pointText, { color: c.sub }]}>{point}</AppText>
        </View>
      ))}
      {!available && (
        <AppText style={[noteStyle, { color: c.sub, backgroundColor: c.soft }]}>{t.whyUnavailable}</AppText>
      )}
      {cautioned && <Caution>{t.caution}</Caution>}
    </Pressable>
  );
}

/** Icon of a goal: scales for keeping the weight, a falling line for losing it, and a bolt for cellular repair. */
function GoalIcon({ type, color, size }: { type: GoalMode; color: string; size: number }) {
  // The last branch has no test of its own: a type that is neither maintain nor flexible_loss gets
  // the bolt. A new goal mode would show the bolt too until it has a branch here.
  return (
    <LineDrawing color={color} size={size}>
      {type === 'maintain' ? (
        <Path d="M12 3.5V20M8 20H16M4.5 6.5H19.5M4.5 6.5L2 13.5A2.6 2.6 0 0 0 7 13.5L4.5 6.5ZM19.5 6.5L17 13.5A2.6 2.6 0 0 0 22 13.5L19.5 6.5Z" />
      ) : type === 'flexible_loss' ? (
        <Path d="M3 6.5L9 12.5L13 8.5L21 17M21 11.5V17H15.5" />
      ) : (
        <Path d={BOLT} />
      )}
    </LineDrawing>
  );
}

/**
 * The pill needs overflow hidden because iOS does not clip the background of a text to its rounded
 * corners otherwise.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 14, padding: 18, borderRadius: Radius.setupCard },
  unavailable: { opacity: 0.5 },
  pressed: { opacity: 0.78 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 18, lineHeight: 24, fontFamily: AppFonts.bold },
  pill: {
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 10,
    fontFamily: AppFonts.bold,
  },
  subtitle: { marginTop: 10, marginBottom: 6, fontSize: 13.5, lineHeight: 20 },
  point: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  dot: { width: 4, height: 4, borderRadius: 2, opacity: 0.6 },
  pointText: { flex: 1, fontSize: 13, lineHeight: 19 },
});
