/*
 * Renders the selectable areas as a scrolling list of checkbox rows. No selection is kept here:
 * `focusAreas` comes in as a prop, decides how a row looks and what it reports to screen readers,
 * and each tap sends a changed list back through `setFocusAreas`. The rows therefore change only
 * once the parent passes the new list down.
 */
import { Pressable, StyleSheet } from 'react-native';

import { FocusAreaIcon } from '@/components/onboarding/icons';
import { ACCENT, CheckBadge, IconTile, QuizLayout, useTokens } from '@/components/onboarding/kit';
import { ScrollBelowTitle, toggled, withoutEmoji } from '@/components/onboarding/steps/page';
import { focusTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { FOCUS_AREA_OPTIONS } from '@/constants/onboarding/focus-areas';
import { AppFonts, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';

interface Props {
  /**
   * Holds option keys, not labels, so the selection survives a change of language. A key without a
   * matching entry in `FOCUS_AREA_OPTIONS` marks no row.
   */
  focusAreas: string[];
  setFocusAreas: (areas: string[]) => void;
}

/** The details of the goal to keep one's weight: the areas to focus on. */
export function FocusAreas({ focusAreas, setFocusAreas }: Props) {
  const t = useTexts(focusTexts);
  const language = useLanguage();
  const c = useTokens();
  return (
    <QuizLayout title={t.title} subtitle={t.subtitle}>
      <ScrollBelowTitle>
        {FOCUS_AREA_OPTIONS.map(({ key, ...label }) => {
          // Drives the checkbox state, both colours and the badge together, so they cannot
          // disagree.
          const chosen = focusAreas.includes(key);
          return (
            <Pressable
              key={key}
              role="checkbox"
              aria-checked={chosen}
              onPress={() => {
                haptic('selection');
                // Hands over the complete list rather than the tapped key, since the setter
                // replaces the whole answer.
                setFocusAreas(toggled(focusAreas, key));
              }}
              style={({ pressed }) => [
                styles.row,
                c.cardShadow,
                { backgroundColor: chosen ? c.selSurface : c.surface },
                pressed && styles.pressed,
              ]}
            >
              <IconTile>
                <FocusAreaIcon type={key} color={ACCENT} size={24} />
              </IconTile>
              <AppText style={[styles.label, { color: chosen ? c.accentText : c.text }]}>
                {withoutEmoji(label[language])}
              </AppText>
              {chosen && <CheckBadge size={22} />}
            </Pressable>
          );
        })}
      </ScrollBelowTitle>
    </QuizLayout>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginBottom: 10,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: Radius.setupCard,
  },
  pressed: { opacity: 0.78 },
  label: { flex: 1, fontSize: 16, fontFamily: AppFonts.bold },
});
